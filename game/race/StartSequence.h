// The part before the race: the start film, the wait for other players, the countdown.
#pragma once

#include "engine/routine/Routine.h"
#include "game/race/RaceTopic.h"

namespace game
{
class YxStartCameraControl;

class StartSequence : public RaceTopic
{
    GROUP(StartSequence)

public:
    using RaceTopic::RaceTopic;

    engine::Routine NONE_STATE();    // only runs if the race has no mode; leads to the start film
    engine::Routine CAMERA_TIME_STATE();
    engine::Routine WAITING_STATE();
    engine::Routine START_COUNT_STATE();

    engine::Routine ShowFilm();    // the start film, then the camera's flight to the local car
    engine::Routine CountDown();

    // Starts or restarts the countdown. The returned routine ends when the race may begin.
    engine::RoutineHandle StartCountDown();
    engine::Routine CoroutineStartCountDown();
    // The countdown will last `seconds` - 1 seconds. 0 selects the default, which lasts 3 seconds.
    void SetStartCountDownTicks(int64_t seconds);

    // Rates a start by its delay, the seconds since the current state began. `boostRatio` becomes
    // 1.2 if the delay is below `latestExcellentTime`, -1 if it is above `latestBoostTime`, and
    // otherwise 1.1 minus the delay. Always returns true.
    bool IsSuccessBoostStartup(float latestBoostTime, float latestExcellentTime, float& boostRatio);

    engine::Handle<YxStartCameraControl> m_StartCamera;    // films the start; can be null
    bool m_IsStartCameraDone = false;                      // the start film has ended
    bool m_IsStartMainCameraDone = false;                  // the camera has arrived at the car

    bool m_OnWaitLoadDone = true;    // online: true until the wait for the other players begins

    // The start booster is available between these times, in seconds left on the countdown.
    float m_StartBoosterStartTime = 1;
    float m_StartBoosterEndTime = 0;

    bool m_IsCountdownComplete = false;

private:
    static constexpr int m_ConstStartCount = 4;

    float PlayStartCamera();
    float PlayMainCamera();
    void Tick(int secondsLeft);

    float m_StartCountDownTicks = m_ConstStartCount;
    engine::RoutineHandle m_CountDown;
};
}    // namespace game
