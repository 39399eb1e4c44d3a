// The game from its start to its end: for a player, for one picture, or for a script.
#pragma once

#include "game/app/Arguments.h"

namespace game
{
// What the program returns: 0, or 1 after a line that says what failed.
int Run(const Arguments& arguments);

// What is wrong with starting that scene of content/Scenes by itself. Empty: nothing.
std::string WhyNotAlone(const std::string& scene);
}    // namespace game
