/*
 * Splits spans with SpanParts and prints the parts with at least two digits each.
 */
#include "game/core/text/TimeUtil.h"

#include "engine/base/Format.h"
#include "game/core/time/SpanParts.h"

namespace game::TimeUtil
{
TimeSpan ToSpan(double seconds)
{
    // 0.0126 s becomes 12.6 ms, is rounded to 13 and returns as 0.013 s.
    return TimeSpanFromSeconds(std::round(seconds * 1000) / 1000);
}

std::string GetRaceTimeString(TimeSpan span)
{
    const SpanParts time(span);
    // Hundredths are cut off, not rounded, so 999 ms shows as 99.
    return engine::Format("{0:D2}:{1:D2}:{2:D2}", time.Minutes, time.Seconds,
                          time.Milliseconds / 10);
}

std::string GetRemaningTimeString(TimeSpan span)
{
    const SpanParts time(span);
    return engine::Format("{0:D2}:{1:D2}:{2:D2}", time.Hours, time.Minutes, time.Seconds);
}
}    // namespace game::TimeUtil
