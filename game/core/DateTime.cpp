#include "game/core/DateTime.h"

#include <ctime>

namespace game
{
DateTime DeviceTime()
{
    const auto now = std::chrono::system_clock::now();
    const std::time_t seconds = std::chrono::system_clock::to_time_t(now);
    std::tm local{};
    localtime_r(&seconds, &local);
    return DateTime(std::chrono::duration_cast<TimeSpan>(now.time_since_epoch()) +
                    std::chrono::seconds(local.tm_gmtoff));
}

DateTime Later(DateTime date, TimeSpan span)
{
    if (span > TimeSpan::zero() && date > DateTime::max() - span)
        return DateTime::max();
    if (span < TimeSpan::zero() && date < DateTime::min() - span)
        return DateTime::min();
    return date + span;
}
}    // namespace game
