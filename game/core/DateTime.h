// Dates and spans, exact to 100 ns. All dates are local ones: there are no time zones.
#pragma once

#include <chrono>

namespace game
{
using TimeSpan = std::chrono::duration<int64_t, std::ratio<1, 10'000'000>>;
using DateTime = std::chrono::local_time<TimeSpan>;

// What the device takes for the present date. Players may set it as they like.
DateTime DeviceTime();

// The earliest or latest date in place of one that can't be written.
DateTime Later(DateTime date, TimeSpan span);

// Since midnight.
inline TimeSpan TimeOfDay(DateTime date)
{
    return date - std::chrono::floor<std::chrono::days>(date);
}
}    // namespace game
