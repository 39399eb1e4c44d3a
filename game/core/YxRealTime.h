// The game's own date: the device's as it was when the game first asked for it, counted on by the
// engine's real time from frame to frame. Neither the time scale nor the device's clock changes it.
#pragma once

#include "engine/object/Component.h"
#include "game/core/DateTime.h"

#include <string>

namespace game
{
class YxRealTime : public engine::Component
{
    COMPONENT(YxRealTime, Component)

public:
    // Made at first use, and kept through all scenes. None without a world, and while it ends.
    static YxRealTime* Get();

    // The device's date while there is no world.
    static DateTime NowRealTime();

    // Hours, minutes, seconds and milliseconds, for the log: "9 : 5 : 30 : 7".
    static std::string GetCurrentTime();
    static std::string GetDateTimeNowFromHourToMilliSecToString();    // by the device's clock
    // What these two said when the latest race began.
    static inline std::string m_strTimeRaceStartNowRealTime;
    static inline std::string m_strTimeRaceStartDateTimeNow;

    // Real seconds since the start, and those of the last frame, at most 1.
    static double realtime();
    static float deltaTime();

    // The date that the clock counts from, and the real time at which it was that date.
    DateTime StartGameTime() const { return nowGameTime; }
    double startTimeTick() const { return mStartTick; }
    void SetStartTime(int64_t ticks) { nowGameTime = FromTicks(ticks); }
    void SetStartTimeTick(double realSeconds) { mStartTick = realSeconds; }

    // All seconds that the game has spent in the background.
    float ApplicationPauseTime() const { return mApplicationPauseTime; }

    // Counts from the same date anew, and forgets the time in the background.
    void InitTime();

protected:
    void OnApplicationResume(float secondsAway) override { mApplicationPauseTime += secondsAway; }

private:
    DateTime nowGameTime = DeviceTime();
    double mStartTick = realtime();
    float mApplicationPauseTime = 0;
};
}    // namespace game
