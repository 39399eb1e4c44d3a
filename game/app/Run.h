// Runs the game from start to exit: for a player, for a single screenshot, or for a script.
#pragma once

#include "game/app/Arguments.h"

namespace game
{
// Returns the exit code: 0, or 1 after logging what failed.
int Run(const Arguments& arguments);

// The reason why a scene of content/Scenes can't be started by itself, and how to start it. Empty
// if it can.
std::string WhyNotStandalone(const std::string& scene);
}    // namespace game
