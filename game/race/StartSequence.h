// The race before it begins: the start film, the wait for the others, the countdown.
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

    engine::Routine NONE_STATE();    // only of a race without a mode: it begins by itself
    engine::Routine CAMERA_TIME_STATE();
    engine::Routine WAITING_STATE();
    engine::Routine START_COUNT_STATE();

    engine::Routine ShowFilm();     // and fly to the local car
    engine::Routine CountDown();    // to its end

    // Ends when the race may begin. A second one begins the count anew.
    engine::RoutineHandle StartCountDown();
    engine::Routine CoroutineStartCountDown();
    // The count's length in seconds; it shows one less. 0 is the usual length.
    void SetStartCountDownTicks(int64_t seconds);

    // Judges a start by the seconds since the state began. The ratio is 1.2 for an excellent one,
    // falls from 1.1 for a later one, and is -1 for one that is too late. Always true.
    bool IsSuccessBoostStartup(float checkTime, float excellentTime, float& boostRatio);

    engine::Handle<YxStartCameraControl> m_StartCamera;    // films the start; may be none
    bool m_IsStartCameraDone = false;                      // its film is over
    bool m_IsStartMainCameraDone = false;                  // and it has flown to the local car

    bool m_OnWaitLoadDone = true;    // other devices may still be loading

    // The start booster may be fired while so many seconds are left.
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
