// Warns a player who drives the wrong way, then puts the car back on the road.
#pragma once

#include "game/vehicle/VehicleTopic.h"

namespace game
{
struct WrongWayState
{
    bool m_ReversedDrive = false;
    bool m_OnReverseDirve = false;    // for long enough to be warned
};

class WrongWay : public VehicleTopic<WrongWayState>
{
    GROUP(WrongWay)

public:
    using VehicleTopic::VehicleTopic;

    // Checks where the car faces; shows the warning sign.
    engine::Routine CoroutinedCheckReverce();

    // A variant that reacts later, also checks the direction of travel, and sends events. Unused in
    // races.
    void UpdateDriveStateBase();
    engine::Routine CoroutineReverseReset();

private:
    float m_ElapsedReversed = 0;
    float m_ReversDriveValidTime = 1.5f;    // seconds until REVERSED_ON is sent
    float m_ReverseResetTime = 6;           // seconds from then until the reset
};
}    // namespace game
