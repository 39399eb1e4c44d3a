// What holds a car: its physics is switched off, or a hit stops it for a time.
#pragma once

#include "game/vehicle/VehicleTopic.h"

namespace game
{
struct StopsState
{
    bool m_OnStopState = false;    // for either reason: the end of one leaves the other
    bool m_OnPhysicsDisable = false;
};

class Stops : public VehicleTopic<StopsState>
{
    GROUP(Stops)

public:
    using VehicleTopic::VehicleTopic;

    void EnablePhysics(bool enable);
    void CoroutineStop(float seconds);    // after every drive effect was ended
    void CancelStop();
    engine::Routine CommandStop(float seconds);

    // --- for the car and its other topics ---
    void Reset() { Hold(false); }

private:
    void Hold(bool isHeld);

    bool m_IsHeld = false;    // by a timed stop
};
}    // namespace game
