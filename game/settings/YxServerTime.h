// The game server's clock. Chests, leagues and opening hours follow it, whatever the device's clock
// says.
#pragma once

#include "game/core/DateTime.h"
#include "game/core/YxSingleton.h"

namespace game
{
class YxServerTime : public YxSingleton<YxServerTime>
{
public:
    void Refresh(DateTime serverTime);

    // The server's time, or the device's if the server hasn't sent its own yet.
    DateTime Current() const;

    DateTime GetEndTime(TimeSpan span) const { return AddClamped(Current(), span); }
    DateTime GetEndTime(float seconds) const { return GetEndTime(TimeSpanFromSeconds(seconds)); }
    TimeSpan GetRemainingTime(DateTime end) const;    // zero once `end` has passed

    // Whether the time of day is between `open` and `close`, such as a league's opening hours.
    // Always true if they are equal or one of them is 0:00.
    bool IsBetweenTime(TimeSpan open, TimeSpan close) const;

    // Called when the game goes to the background and when it returns. The clock stops in the
    // background, and on return advances by the time spent there.
    void OnAppPause();
    void OnAppResume(float secondsInBackground);

    void Print() const;    // logs this clock and the device's

private:
    DateTime m_ServerTime;
    std::chrono::nanoseconds m_Timer{};    // when the server's time arrived
    bool m_IsValid = false;
    bool m_IsPaused = false;
};
}    // namespace game
