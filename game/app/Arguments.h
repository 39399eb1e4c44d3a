// What the program was started with.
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
    static constexpr char WholeGame[] = "Global";    // the scene that leads to title and lobby

    engine::ProgramOptions program;
    RaceSettings race;
    std::string scene;         // none: a race by itself
    bool wantsHelp = false;    // and nothing else
    std::string data;          // the player's folder, in place of the usual one

    std::vector<std::string> settings;       // "name=value", over those of ServerSettings
    std::optional<OnlineSettings> online;    // on the console, in place of all else

    std::string script;
    std::optional<bool> wantsWindow;
    std::string pictures = "build/pictures";
};

// None, and what is wrong, for arguments that nobody understands.
std::optional<Arguments> ReadArguments(std::span<char* const> texts, std::string& mistake);
}    // namespace game
