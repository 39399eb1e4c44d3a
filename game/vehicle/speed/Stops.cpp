/*
 * Holds a car in place by making its body kinematic, or cancels its forward motion for a time. The
 * two ways are tracked separately and combined in m_OnStopState, so ending one doesn't hide the
 * other. CommandStop finishes through CancelStop, which gives the throttle back.
 */
#include "game/vehicle/speed/Stops.h"

#include "engine/physics/RigidBody.h"
#include "game/vehicle/YxVehicleBase.h"

namespace game
{
DESCRIBE(Stops, CommandStop)

void Stops::EnablePhysics(bool enable)
{
    m_OnPhysicsDisable = !enable;
    m_OnStopState = m_IsTimedStopRunning || m_OnPhysicsDisable;
    m_Car.m_Chassis.Body().SetKinematic(!enable);
    m_Car.m_Chassis.Body().SetAngularVelocity(glm::vec3(0));
    m_Car.m_Drive.SetRacing(enable);
}

void Stops::CoroutineStop(float seconds)
{
    m_Car.CancelAllDriveEffect();
    // A car that is stopped during a scripted flight would hang in the air.
    if (m_Car.m_Progress->m_OnJumpTarget)
        m_Car.EndFlight();
    m_Car.Start(&Stops::CommandStop, seconds);
}

void Stops::CancelStop()
{
    m_Car.Stop(&Stops::CommandStop);
    m_Car.m_Drive.EnableThrottle(true);
    SetTimedStopRunning(false);
}

// Only stops forward motion: the car can still slide sideways.
engine::Routine Stops::CommandStop(float seconds)
{
    m_Car.m_Drive.EnableThrottle(false);
    SetTimedStopRunning(true);
    if (m_Car.IsMulti_Remote())
        co_await engine::Seconds(seconds);
    else
        for (float elapsed = 0; elapsed <= seconds;)
        {
            elapsed += m_Car.m_Motion->m_FixedDelta;
            const glm::vec3 forward = m_Car.Object().ForwardDirection();
            // Removes only the part along the car's direction: 10 m/s forward and 3 m/s to the
            // right leaves 3 m/s to the right.
            m_Car.SetVelocity(m_Car.Velocity() - forward * glm::dot(m_Car.Velocity(), forward));
            co_await engine::PhysicsStep();
        }
    CancelStop();
    // Cleared only when the stop runs to its end; CancelStop alone leaves it set.
    m_Car.m_Effects.is_item_hit = false;
}

void Stops::SetTimedStopRunning(bool isRunning)
{
    m_IsTimedStopRunning = isRunning;
    m_OnStopState = m_IsTimedStopRunning || m_OnPhysicsDisable;
}
}    // namespace game
