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

    engine::Routine CAMERA_TIME_STATE();
    engine::Routine WAITING_STATE();
    engine::Routine START_COUNT_STATE();

    // Ends when the race may begin. A second one begins the count anew.
    engine::RoutineHandle StartCountDown();
    engine::Routine CoroutineStartCountDown();

    engine::Handle<YxStartCameraControl> m_StartCamera;    // films the start; may be none
    bool m_IsStartCameraDone = false;                      // its film is over
    bool m_IsStartMainCameraDone = false;                  // and it has flown to the local car

    // Seconds of countdown. The start booster may be fired while so many are left.
    float m_StartCountDownTicks = 4;
    float m_StartBoosterStartTime = 1;
    float m_StartBoosterEndTime = 0;
    bool m_IsCountdownComplete = false;

private:
    void PlayStartCamera();
    float PlayMainCamera();
    void Tick(int secondsLeft);
};
}    // namespace game
