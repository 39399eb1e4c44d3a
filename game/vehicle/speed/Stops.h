// Stops a car in two ways: by disabling its physics, or by a timed stop, which only cancels its
// forward motion.
#pragma once

#include "game/vehicle/VehicleTopic.h"

namespace game
{
struct StopsState
{
    bool m_OnStopState = false;    // true while physics is disabled or a timed stop is running
    bool m_OnPhysicsDisable = false;
};

class Stops : public VehicleTopic<StopsState>
{
    GROUP(Stops)

public:
    using VehicleTopic::VehicleTopic;

    void EnablePhysics(bool enable);
    // Also cancels boosts, slow-downs, drifts and automatic driving.
    void CoroutineStop(float seconds);
    void CancelStop();
    engine::Routine CommandStop(float seconds);

    // --- for the car and its other VehicleTopics ---
    void Reset() { SetTimedStopRunning(false); }

private:
    void SetTimedStopRunning(bool isRunning);

    bool m_IsTimedStopRunning = false;
};
}    // namespace game
