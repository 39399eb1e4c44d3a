// What the program was started with.
#pragma once

#include "engine/app/Program.h"

#include <optional>
#include <span>
#include <string>

namespace game
{
inline constexpr const char* HowToStart = "karts [--scene NAME] [--size WIDTHxHEIGHT] [--picture "
                                          "FILE.png --at SECONDS] [--show SWITCH]\n";

struct Arguments
{
    engine::ProgramOptions program;
    std::string scene = "Demo";
};

// None, and what is wrong, for arguments that nobody understands.
std::optional<Arguments> ReadArguments(std::span<char* const> texts, std::string& mistake);
}    // namespace game
