// Warns a player who drives the wrong way, then puts the car back on the road.
#pragma once

#include "game/vehicle/VehicleTopic.h"

namespace game
{
struct WrongWayState
{
    bool m_ReversedDrive = false;
    bool m_OnReverseDirve = false;    // true after driving the wrong way for m_ReversDriveValidTime
};

class WrongWay : public VehicleTopic<WrongWayState>
{
    GROUP(WrongWay)

public:
    using VehicleTopic::VehicleTopic;

    // Checks the car's heading each frame. If it is wrong, shows a warning sign, then resets the
    // car.
    engine::Routine CoroutinedCheckReverce();

    // An alternative check that reacts later, also looks at the direction of travel, and sends
    // events. Unused in races.
    void UpdateDriveStateBase();
    engine::Routine CoroutineReverseReset();

private:
    float m_ElapsedReversed = 0;
    float m_ReversDriveValidTime = 1.5f;    // seconds in the wrong direction before REVERSED_ON
    float m_ReverseResetTime = 6;           // seconds from REVERSED_ON until the car is reset
};
}    // namespace game
