#include "game/core/YxRealTime.h"

#include "engine/base/Format.h"

namespace game
{
namespace
{
std::string ToClockText(DateTime date)
{
    const std::chrono::hh_mm_ss time(
        std::chrono::duration_cast<std::chrono::milliseconds>(TimeOfDay(date)));
    return engine::Format("{0} : {1} : {2} : {3}", time.hours().count(), time.minutes().count(),
                          time.seconds().count(), time.subseconds().count());
}
}    // namespace

DateTime YxRealTime::NowRealTime()
{
    static const DateTime start = DeviceTime();
    static const auto startOfTimer = std::chrono::steady_clock::now();
    return start +
           std::chrono::duration_cast<TimeSpan>(std::chrono::steady_clock::now() - startOfTimer);
}

std::string YxRealTime::GetCurrentTime()
{
    return ToClockText(NowRealTime());
}

std::string YxRealTime::GetDateTimeNowFromHourToMilliSecToString()
{
    return ToClockText(DeviceTime());
}
}    // namespace game
