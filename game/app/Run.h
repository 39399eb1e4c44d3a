// Runs the game from start to exit.
#pragma once

#include "game/app/Arguments.h"

namespace game
{
// Returns the exit code: 0, or 1 after reporting what failed.
int Run(const Arguments& arguments);

// Explains why a scene of content/Scenes can't be started by itself and, if possible, how to start
// it instead. Returns an empty string if the scene can be started.
std::string WhyNotStandalone(const std::string& scene);
}    // namespace game
