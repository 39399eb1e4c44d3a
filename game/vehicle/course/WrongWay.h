// A player who drives the wrong way is told so, and put back.
#pragma once

#include "game/vehicle/VehicleTopic.h"

namespace game
{
struct WrongWayState
{
    bool m_ReversedDrive = false;
    bool m_OnReverseDirve = false;    // for long enough, and it was told
};

class WrongWay : public VehicleTopic<WrongWayState>
{
    GROUP(WrongWay)

public:
    using VehicleTopic::VehicleTopic;

    engine::Routine CoroutinedCheckReverce();    // by where the car faces; shows the sign

    // The patient form, by where it moves; tells by events. A race doesn't call it.
    void UpdateDriveStateBase();
    engine::Routine CoroutineReverseReset();

private:
    float m_ElapsedReversed = 0;
    float m_ReversDriveValidTime = 1.5f;    // seconds until it is told
    float m_ReverseResetTime = 6;           // and from then until the reset
};
}    // namespace game
