#pragma once

#include "engine/app/Program.h"
#include "game/app/OnlinePlay.h"
#include "game/race/IngameScene.h"
#include "game/script/Script.h"

#include <optional>
#include <span>
#include <string>

namespace game
{
extern const char* const HowToStart;

struct Arguments
{
    // The scene that leads to the title and lobby.
    static constexpr char WholeGameScene[] = "Global";

    engine::ProgramOptions program;
    RaceSettings race;
    std::string scene;         // if empty, uses the script's scene or starts a race without menus
    bool wantsHelp = false;    // only shows the help
    std::string data;          // replaces the default folder of the player's data

    std::vector<std::string> settings;       // "name=value" pairs that override ServerSettings
    std::optional<OnlineSettings> online;    // if set, the computer races online, without a window

    std::string script;
    std::optional<bool> wantsWindow;
    std::string pictures = "build/pictures";
};

// Null for invalid arguments; `mistake` then says what is wrong.
std::optional<Arguments> ReadArguments(std::span<char* const> texts, std::string& mistake);
}    // namespace game
