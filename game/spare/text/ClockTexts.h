// Spans and dates in fixed layouts, the same in every language. A span of so many ticks is
// TimeSpan(ticks); the ticks of a date are those of ToTicks.
#pragma once

#include "game/core/DateTime.h"

namespace game
{
// The examples show 49 hours, 5 minutes and 3.25 seconds.
std::string GetSecondsTimeString(TimeSpan span);                       // 03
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
// From now until a date. Only HMS and DHMS have a text; the others give the empty one.
std::string GetRemainTimeString(int64_t endTicks, TIME_TYPE layout);

std::string TickToDateString(int64_t ticks);                        // 2020-05-04 13:30
std::string GetYearMonthDayHourMinutesTimeString(int64_t ticks);    // 2020/05/04 13:30

// "01:23:45", cut to hundredths. Of the minutes only the last digit is shown.
std::string RecordTimeToString(float seconds);
}    // namespace game
