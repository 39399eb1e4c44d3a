// Dates and time spans with a resolution of 100 ns. All dates are local; there are no time zones.
#pragma once

#include <chrono>
#include <string>
#include <string_view>

namespace game
{
using TimeSpan = std::chrono::duration<int64_t, std::ratio<1, 10'000'000>>;
using DateTime = std::chrono::local_time<TimeSpan>;

// Years 1 to 9999. Dates computed or parsed here are clamped to this range.
inline constexpr DateTime EarliestDate = std::chrono::local_days(std::chrono::year(1) / 1 / 1);
inline constexpr DateTime LatestDate =
    std::chrono::local_days(std::chrono::year(10'000) / 1 / 1) - TimeSpan(1);

// The device's current date, which players can set as they like.
DateTime DeviceTime();

DateTime AddClamped(DateTime date, TimeSpan span);

// Clamps values that don't fit into a TimeSpan.
TimeSpan TimeSpanFromSeconds(double seconds);

// Convert to and from ticks of 100 ns since 0001-01-01, which servers and stored records use.
int64_t ToTicks(DateTime date);
DateTime FromTicks(int64_t ticks);

// Reads dates such as "2020-05-04 13:30:00" and "2020-05-04T13:30:00.25Z". The seconds or the whole
// time may be missing. Returns the earliest date for any other text, and for time zones other than
// UTC.
DateTime ParseDateTime(std::string_view text);
std::string ToDateText(DateTime date);    // formats as "2020-05-04 13:30:00"

inline TimeSpan TimeOfDay(DateTime date)
{
    return date - std::chrono::floor<std::chrono::days>(date);
}
}    // namespace game
