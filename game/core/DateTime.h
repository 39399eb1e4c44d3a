// Dates and spans, exact to 100 ns. All dates are local ones: there are no time zones.
#pragma once

#include <chrono>
#include <string>
#include <string_view>

namespace game
{
using TimeSpan = std::chrono::duration<int64_t, std::ratio<1, 10'000'000>>;
using DateTime = std::chrono::local_time<TimeSpan>;

// The years 1 to 9999. What is computed or read here stops at these two.
inline constexpr DateTime EarliestDate = std::chrono::local_days(std::chrono::year(1) / 1 / 1);
inline constexpr DateTime LatestDate =
    std::chrono::local_days(std::chrono::year(10'000) / 1 / 1) - TimeSpan(1);

// What the device takes for the present date. Players may set it as they like.
DateTime DeviceTime();

DateTime Later(DateTime date, TimeSpan span);

// The longest span, forwards or backwards, for more seconds than one holds.
TimeSpan SpanOfSeconds(double seconds);

// Servers and stored records count a date in ticks of 100 ns since the earliest one.
int64_t ToTicks(DateTime date);
DateTime FromTicks(int64_t ticks);

// "2020-05-04 13:30:00", or the same in the ISO way with a T, a fraction and a zone, which is
// passed over. The seconds or the whole time may be missing. The earliest date for anything else.
DateTime ParseDateTime(std::string_view text);
std::string ToDateText(DateTime date);    // the first of those

// Since midnight.
inline TimeSpan TimeOfDay(DateTime date)
{
    return date - std::chrono::floor<std::chrono::days>(date);
}
}    // namespace game
