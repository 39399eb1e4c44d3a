// Durations in words for the player: "12 s", "3 d 4 h", "yesterday".
#pragma once

#include "game/core/text/TimeUtil.h"

namespace game::TimeUtil
{
enum class TimeType
{
    None,
    Seconds,
    Minutes,
    Hours,
    Days,
    Weeks,
    OverMonth,
    Yesterday
};

// Text keys. If `yesterday` is empty, one day is shown as a number of days.
struct TimeStringKeys
{
    std::string seconds = "FText_Seconds";
    // {0} is the number of minutes, {1} the remaining seconds. `hours` and `days` work the same
    // way.
    std::string minutes = "FText_Minutes";
    std::string hours = "FText_Hours";
    std::string days = "FText_Days";
    std::string weeks = "FText_Weeks";    // {0} is the number of weeks, with decimals
    std::string overMonth = "FText_Months";
    std::string yesterday = {};
};
inline const TimeStringKeys s_DefaultTimeKeys;
inline const TimeStringKeys s_DefaultElapsedTimeKeys{.overMonth = "Text_MonthsAgo",
                                                     .yesterday = "Text_Yesterday"};

TimeType GetTimeType(TimeSpan span, const TimeStringKeys& keys);
inline TimeType GetTimeType(double seconds, const TimeStringKeys& keys)
{
    return GetTimeType(ToSpan(seconds), keys);
}

std::string GetTimeString(TimeSpan span, const TimeStringKeys& keys = s_DefaultTimeKeys);
inline std::string GetTimeString(double seconds, const TimeStringKeys& keys = s_DefaultTimeKeys)
{
    return GetTimeString(ToSpan(seconds), keys);
}
}    // namespace game::TimeUtil
