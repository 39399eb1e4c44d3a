// The game from its start to its end: for a player, for one picture, or for a script.
#pragma once

#include "game/app/Arguments.h"

namespace game
{
// What the program returns: 0, or 1 after a line that says what failed.
int Run(const Arguments& arguments);

// Why a scene of content/Scenes can't start by itself, and what starts it. Empty if it can.
std::string WhyNotAlone(const std::string& scene);
}    // namespace game
