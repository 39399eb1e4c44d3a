#include "game/data/TimeTexts.h"

#include "game/data/YxLocalization.h"

namespace game::TimeUtil
{
namespace
{
constexpr int64_t Minute = 60, Hour = 60 * Minute, Day = 24 * Hour;

// To the nearest millisecond, then without what is left of the last second.
int64_t WholeSeconds(double seconds)
{
    return std::llround(seconds * 1000) / 1000;
}
}    // namespace

TimeType GetTimeType(double seconds, const TimeStringKeys& keys)
{
    const int64_t time = WholeSeconds(seconds);
    if (time < Minute)
        return TimeType::Seconds;
    if (time < Hour)
        return TimeType::Minutes;
    if (time < Day)
        return TimeType::Hours;
    if (time < 2 * Day && !keys.yesterday.empty())
        return TimeType::Yesterday;
    return time < 7 * Day    ? TimeType::Days
           : time < 28 * Day ? TimeType::Weeks
                             : TimeType::OverMonth;
}

std::string GetTimeString(double seconds, const TimeStringKeys& keys)
{
    const YxLocalization& texts = YxLocalization::Get();
    const int64_t time = WholeSeconds(seconds);
    switch (GetTimeType(seconds, keys))
    {
    case TimeType::Seconds:
        return texts.GetFormattedText(keys.seconds, time % Minute);
    case TimeType::Minutes:
        return texts.GetFormattedText(keys.minutes, time / Minute, time % Minute);
    case TimeType::Hours:
        return texts.GetFormattedText(keys.hours, time / Hour, time % Hour / Minute);
    case TimeType::Days:
        return texts.GetFormattedText(keys.days, time / Day, time % Day / Hour);
    case TimeType::Weeks:
        return texts.GetFormattedText(keys.weeks, seconds / (7 * Day));
    case TimeType::Yesterday:
        return texts.GetFormattedText(keys.yesterday);
    default:
        return texts.GetFormattedText(keys.overMonth);
    }
}
}    // namespace game::TimeUtil
