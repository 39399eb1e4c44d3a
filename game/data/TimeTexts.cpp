/*
 * Chooses a unit by the length of a span and fills the localized text for it. GetTimeString relies
 * on GetTimeType for the choice and passes on the whole parts from SpanParts, so 3'725 seconds
 * become 1 hour and 2 minutes.
 */
#include "game/data/TimeTexts.h"

#include "game/core/time/SpanParts.h"
#include "game/data/YxLocalization.h"

namespace game::TimeUtil
{
TimeType GetTimeType(TimeSpan span, const TimeStringKeys& keys)
{
    // Negative spans also end here.
    if (span < std::chrono::minutes(1))
        return TimeType::Seconds;
    if (span < std::chrono::hours(1))
        return TimeType::Minutes;
    const int64_t days = SpanParts(span).Days;
    if (days == 0)
        return TimeType::Hours;
    // This covers 24 to 48 hours, whatever the calendar date.
    if (days == 1 && !keys.yesterday.empty())
        return TimeType::Yesterday;
    // Both limits belong to the larger unit: 7 days are weeks, and 28 days are over a month.
    return days < 7 ? TimeType::Days : days < 28 ? TimeType::Weeks : TimeType::OverMonth;
}

std::string GetTimeString(TimeSpan span, const TimeStringKeys& keys)
{
    using Weeks = std::chrono::duration<double, std::chrono::weeks::period>;
    const YxLocalization& texts = YxLocalization::Get();
    const SpanParts time(span);
    switch (GetTimeType(span, keys))
    {
    case TimeType::Seconds:
        return texts.GetFormattedText(keys.seconds, time.Seconds);
    case TimeType::Minutes:
        return texts.GetFormattedText(keys.minutes, time.Minutes, time.Seconds);
    case TimeType::Hours:
        return texts.GetFormattedText(keys.hours, time.Hours, time.Minutes);
    case TimeType::Days:
        return texts.GetFormattedText(keys.days, time.Days, time.Hours);
    case TimeType::Weeks:
        // Counted as a fraction, so 10.5 days are 1.5 weeks, not 1.
        return texts.GetFormattedText(keys.weeks, Weeks(span).count());
    case TimeType::Yesterday:
        return texts.GetFormattedText(keys.yesterday);
    default:
        return texts.GetFormattedText(keys.overMonth);
    }
}
}    // namespace game::TimeUtil
