/*
 * Runs a clock from the last server time plus the time elapsed since it arrived. Refresh sets both
 * and starts the clock, a pause freezes it, and a resume starts it again through Refresh. Until
 * the first Refresh, the device's time is used and pauses have no effect.
 */
#include "game/settings/YxServerTime.h"

#include "engine/base/System.h"
#include "game/core/logs/Log.h"
#include "game/protocol/SharedRules.h"

namespace game
{
void YxServerTime::Refresh(DateTime serverTime)
{
    m_ServerTime = serverTime;
    m_Timer = engine::TimeIncludingSleep();
    m_IsValid = true;
    m_IsPaused = false;    // the new time includes the pause, so OnAppResume mustn't add it
}

DateTime YxServerTime::Current() const
{
    if (!m_IsValid)
        return DeviceTime();
    if (m_IsPaused)
        return m_ServerTime;
    // If 12:00:00 arrived 90 seconds ago, the result is 12:01:30.
    const auto elapsed = engine::TimeIncludingSleep() - m_Timer;
    return AddClamped(m_ServerTime, std::chrono::duration_cast<TimeSpan>(elapsed));
}

TimeSpan YxServerTime::GetRemainingTime(DateTime end) const
{
    const DateTime now = Current();
    return end > now ? end - now : TimeSpan::zero();
}

bool YxServerTime::IsBetweenTime(TimeSpan open, TimeSpan close) const
{
    const auto inSeconds = [](TimeSpan time)
    { return std::chrono::floor<std::chrono::seconds>(time); };
    return LeagueHours{inSeconds(open), inSeconds(close)}.IsOpenAt(inSeconds(TimeOfDay(Current())));
}

void YxServerTime::OnAppPause()
{
    if (!m_IsValid)
        return;
    // Must come before the flag is set, because Current then returns the stored time without the
    // elapsed part.
    m_ServerTime = Current();
    m_IsPaused = true;
}

void YxServerTime::OnAppResume(float secondsInBackground)
{
    // GetEndTime starts from the frozen time: 12:00:00 and 30 seconds in the background give
    // 12:00:30.
    if (m_IsPaused)
        Refresh(GetEndTime(secondsInBackground));
}

void YxServerTime::Print() const
{
    Log::Quorin.Print("Elapsed {0}, DatetimeNow: {1}", ToDateText(Current()),
                      ToDateText(DeviceTime()));
}
}    // namespace game
