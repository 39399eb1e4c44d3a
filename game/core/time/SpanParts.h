// A time span split into days, hours, minutes, seconds and milliseconds. If the span is negative,
// so are its parts.
#pragma once

#include "game/core/DateTime.h"

namespace game
{
struct SpanParts
{
    explicit constexpr SpanParts(TimeSpan span)
        : Days(span / std::chrono::days(1)),
          Hours(span / std::chrono::hours(1) % 24),
          Minutes(span / std::chrono::minutes(1) % 60),
          Seconds(span / std::chrono::seconds(1) % 60),
          Milliseconds(span / std::chrono::milliseconds(1) % 1000)
    {
    }

    int64_t Days, Hours, Minutes, Seconds, Milliseconds;
};
}    // namespace game
