// The game server's clock. Chests, leagues and opening hours go by it, whatever the device's clock
// says.
#pragma once

#include "game/core/DateTime.h"
#include "game/core/YxSingleton.h"

namespace game
{
class YxServerTime : public YxSingleton<YxServerTime>
{
public:
    // The server told its time.
    void Refresh(DateTime serverTime);

    // The device's time until then.
    DateTime Current() const;

    DateTime GetEndTime(TimeSpan span) const { return Later(Current(), span); }
    DateTime GetEndTime(float seconds) const { return GetEndTime(SpanOfSeconds(seconds)); }
    TimeSpan GetRemainingTime(DateTime end) const;    // zero when it has passed

    // Whether it is between two times of day, as a league's hours are meant.
    bool IsBetweenTime(TimeSpan open, TimeSpan close) const;

    // The game goes to the background, and comes back: meanwhile the clock stands still, and is
    // then told how long that was.
    void OnAppPause();
    void OnAppResume(float secondsAway);

    void Print() const;    // this clock beside the device's, for the log

private:
    DateTime m_ServerTime;
    std::chrono::nanoseconds m_Timer{};    // when the server told it
    bool m_IsValid = false;
    bool m_IsPaused = false;
};
}    // namespace game
