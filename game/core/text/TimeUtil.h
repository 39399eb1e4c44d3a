// Times as the player reads them. Those in words need the player's language: game/data.
#pragma once

#include <string>

namespace game::TimeUtil
{
// The race clock, "01:23:45": minutes, seconds and hundredths. Hours are not shown.
std::string GetRaceTimeString(double seconds);

// A countdown, "02:03:04": hours, minutes and seconds. Days are not shown.
std::string GetRemaningTimeString(double seconds);
}    // namespace game::TimeUtil
