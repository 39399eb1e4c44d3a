// Durations and dates in fixed formats, the same in every language. Dates are in ticks, as returned
// by ToTicks.
#pragma once

#include "game/core/DateTime.h"

namespace game
{
// The examples are for 49 hours, 5 minutes and 3.25 seconds.
std::string GetSecondsTimeString(TimeSpan span);                       // only the seconds: 03
std::string GetMinutesSecondsTimeString(TimeSpan span);                // 05:03
std::string GetHourMinutesSecondsTimeString(TimeSpan span);            // 49:05:03
std::string GetDayHourMinutesSecondsTimeString(TimeSpan span);         // 02:01:05:03
std::string GetHourMinutesSecondsMilliSecTimeString(TimeSpan span);    // 01:05:03:250

enum class TIME_TYPE
{
    HMS,
    HM,
    DHMS,
    MDHMS,
    YMDHMS,
    MAX
};
// The time from now until a date. Only HMS and DHMS are supported; other layouts give an empty
// string.
std::string GetRemainTimeString(int64_t endTicks, TIME_TYPE layout);

std::string TickToDateString(int64_t ticks);                        // 2020-05-04 13:30
std::string GetYearMonthDayHourMinutesTimeString(int64_t ticks);    // 2020/05/04 13:30

// Minutes, seconds and truncated hundredths: "01:23:45". The minutes restart at 00 after 09.
std::string RecordTimeToString(float seconds);
}    // namespace game
