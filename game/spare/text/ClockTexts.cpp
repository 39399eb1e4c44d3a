/*
 * Turns time spans and tick dates into text. The span functions split the span with SpanParts,
 * choose the parts to show and let JoinWithColons pad and join them. The date functions shorten or
 * alter the text from ToDateText instead.
 */
#include "game/spare/text/ClockTexts.h"

#include "engine/base/Format.h"
#include "game/core/YxRealTime.h"
#include "game/core/time/SpanParts.h"

namespace game
{
namespace
{
std::string JoinWithColons(std::initializer_list<int64_t> parts)
{
    std::string text;
    // The text is empty only before the first part, which therefore gets no colon. D2 pads to at
    // least two digits: 3 becomes 03, and 250 stays 250.
    for (const int64_t part : parts)
        text += engine::Format(text.empty() ? "{0:D2}" : ":{0:D2}", part);
    return text;
}
}    // namespace

std::string GetSecondsTimeString(TimeSpan span)
{
    return JoinWithColons({SpanParts(span).Seconds});
}

std::string GetMinutesSecondsTimeString(TimeSpan span)
{
    const SpanParts time(span);
    return JoinWithColons({time.Minutes, time.Seconds});
}

std::string GetHourMinutesSecondsTimeString(TimeSpan span)
{
    const SpanParts time(span);
    // Days are folded into the hours: 2 days and 1 hour give 49.
    return JoinWithColons({time.Days * 24 + time.Hours, time.Minutes, time.Seconds});
}

std::string GetDayHourMinutesSecondsTimeString(TimeSpan span)
{
    const SpanParts time(span);
    return JoinWithColons({time.Days, time.Hours, time.Minutes, time.Seconds});
}

std::string GetHourMinutesSecondsMilliSecTimeString(TimeSpan span)
{
    const SpanParts time(span);
    return JoinWithColons({time.Hours, time.Minutes, time.Seconds, time.Milliseconds});
}

std::string GetRemainTimeString(int64_t endTicks, TIME_TYPE layout)
{
    // Negative once the date has passed.
    const TimeSpan left = FromTicks(endTicks) - YxRealTime::NowRealTime();
    if (layout == TIME_TYPE::HMS)
        return GetHourMinutesSecondsTimeString(left);
    return layout == TIME_TYPE::DHMS ? GetDayHourMinutesSecondsTimeString(left) : "";
}

std::string TickToDateString(int64_t ticks)
{
    const std::string dateWithSeconds = ToDateText(FromTicks(ticks));
    // Cuts from the last colon on, which drops the seconds: 13:30:15 becomes 13:30.
    return dateWithSeconds.substr(0, dateWithSeconds.rfind(':'));
}

std::string GetYearMonthDayHourMinutesTimeString(int64_t ticks)
{
    std::string text = TickToDateString(ticks);
    std::ranges::replace(text, '-', '/');
    return text;
}

std::string RecordTimeToString(float seconds)
{
    // All three parts come from one whole number, so they can't disagree through rounding. 83.25
    // seconds give 8325, which splits into 1, 23 and 25: "01:23:25".
    const int32_t hundredths = engine::ToInt(seconds * 100);
    return JoinWithColons({hundredths / 6000 % 10, hundredths / 100 % 60, hundredths % 100});
}
}    // namespace game
