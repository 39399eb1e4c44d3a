// Formats times for display, the same in every language. For texts with words, see game/data.
#pragma once

#include "game/core/DateTime.h"

#include <string>

namespace game::TimeUtil
{
// Rounds to the nearest millisecond.
TimeSpan ToSpan(double seconds);

// The race clock, "01:23:45": minutes, seconds and hundredths. Whole hours are left out.
std::string GetRaceTimeString(TimeSpan span);
inline std::string GetRaceTimeString(double seconds)
{
    return GetRaceTimeString(ToSpan(seconds));
}

// A countdown, "02:03:04": hours, minutes and seconds. Whole days are left out, so 25 hours are
// "01:00:00".
std::string GetRemaningTimeString(TimeSpan span);
inline std::string GetRemaningTimeString(double seconds)
{
    return GetRemaningTimeString(ToSpan(seconds));
}
}    // namespace game::TimeUtil
