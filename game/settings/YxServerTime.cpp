#include "game/settings/YxServerTime.h"

namespace game
{
void YxServerTime::Refresh(DateTime serverTime)
{
    m_ServerTime = serverTime;
    m_Timer = std::chrono::steady_clock::now();
    m_IsValid = true;
}

DateTime YxServerTime::Current() const
{
    if (!m_IsValid)
        return DeviceTime();
    const auto elapsed = std::chrono::steady_clock::now() - m_Timer;
    return Later(m_ServerTime, std::chrono::duration_cast<TimeSpan>(elapsed));
}

TimeSpan YxServerTime::GetRemainingTime(DateTime end) const
{
    const DateTime now = Current();
    return end > now ? end - now : TimeSpan::zero();
}

bool YxServerTime::IsBetweenTime(TimeSpan open, TimeSpan close) const
{
    if (open == TimeSpan::zero() || close == TimeSpan::zero())
        return true;
    const TimeSpan now = TimeOfDay(Current());
    return open <= close ? open <= now && now <= close : now >= open || now <= close;
}
}    // namespace game
