/*
 * Trigger events set or clear a flag, and PhysicsStep acts on the local player's car while the
 * flag is set. The velocity changes only along the car's forward direction, so sideways and
 * vertical motion is kept.
 */
#include "game/triggers/zones/HbSlowVolume.h"

#include "game/context/YxGameGlobals.h"
#include "game/core/motion/Speed.h"
#include "game/triggers/CarContacts.h"
#include "game/vehicle/YxVehicleBase.h"

namespace game
{
DESCRIBE(HbSlowVolume, m_TargetSpeedPerHour, m_DecreasePerHour)

void HbSlowVolume::OnTriggerStay(engine::Collider& other)
{
    // Stay events set the flag again, so a car whose physics was off on entry is still caught once
    // it is back on.
    if (const YxVehicleBase* const car = LocalCarOf(other);
        car && !car->m_Stops->m_OnPhysicsDisable)
        m_Activated = true;
}

void HbSlowVolume::OnTriggerExit(engine::Collider& other)
{
    if (LocalCarOf(other))
        m_Activated = false;
}

void HbSlowVolume::PhysicsStep(float seconds)
{
    YxVehicleBase* const car = YxGameGlobals::GetVehicleLOCAL();
    if (!m_Activated || !car)
        return;
    const glm::vec3 velocity = car->Velocity();
    const glm::vec3 forward = car->Object().ForwardDirection();
    const float forwardSpeed = glm::dot(velocity, forward);
    // For backward motion the forward speed is negative, and subtracting that part leaves exactly
    // 0 along the car. When braking, 500 km/h per second takes off 10 km/h in a step of 0.02 s.
    if (forwardSpeed <= 0)
        car->SetVelocity(velocity - forward * forwardSpeed);
    else if (forwardSpeed > KMHToMPS(m_TargetSpeedPerHour))
        car->SetVelocity(velocity - forward * (KMHToMPS(m_DecreasePerHour) * seconds));
}
}    // namespace game
