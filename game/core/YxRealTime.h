// The game's own clock. It starts at the device's date and time at the first call, and then follows
// the engine's real time, so the time scale and changes to the device's clock don't affect it.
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
    // Created on first use, and kept across scenes. Null without a world, or if first used while
    // the world is ending.
    static YxRealTime* Get();

    // The current date by the game's clock, or by the device's if Get returns null.
    static DateTime NowRealTime();

    // Hours, minutes, seconds and milliseconds, such as "9 : 5 : 30 : 7".
    static std::string GetCurrentTime();
    static std::string GetDateTimeNowFromHourToMilliSecToString();    // by the device's clock
    // Start times of a race, by the game's clock and by the device's. Unused: only
    // YxGameMaster::RecordStartLog sets them, and nothing calls it.
    static inline std::string m_strTimeRaceStartNowRealTime;
    static inline std::string m_strTimeRaceStartDateTimeNow;

    // The real seconds since the program started, and the duration of the last frame, at most 1 s.
    static double realtime();
    static float deltaTime();

    // The clock's start date, and the value of realtime() at that moment.
    DateTime StartGameTime() const { return nowGameTime; }
    double startTimeTick() const { return mStartTick; }
    void SetStartTime(int64_t ticks) { nowGameTime = FromTicks(ticks); }
    void SetStartTimeTick(double realSeconds) { mStartTick = realSeconds; }

    // Total seconds that the game has spent in the background.
    float ApplicationPauseTime() const { return mApplicationPauseTime; }

    // Sets the clock back to its start date, and ApplicationPauseTime to 0.
    void InitTime();

protected:
    void OnApplicationResume(float secondsInBackground) override
    {
        mApplicationPauseTime += secondsInBackground;
    }

private:
    DateTime nowGameTime = DeviceTime();
    double mStartTick = realtime();
    float mApplicationPauseTime = 0;
};
}    // namespace game
