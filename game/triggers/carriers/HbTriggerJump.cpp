/*
 * Replaces a car's velocity with a horizontal part and a fixed upward speed, then plays the pad's
 * effects. HbTriggerJumpForce changes just the horizontal part, through the virtual
 * HorizontalVelocity.
 */
#include "game/triggers/carriers/HbTriggerJump.h"

#include "engine/animation/ClipPlayer.h"
#include "engine/particles/ParticleSystem.h"
#include "game/core/motion/Speed.h"
#include "game/vehicle/YxVehicleBase.h"

namespace game
{
DESCRIBE(HbTriggerJump, m_JumpHeight, m_Grivity)
DESCRIBE(HbTriggerJumpForce, m_Force, m_ForceEnableSpeedKMPerHour)

void HbTriggerJump::OnTriggerEnter(engine::Collider& other)
{
    YxVehicleBase* const car = SimulatedCarOf(other);
    if (!car)
        return;
    // The launch speed that reaches a height h under gravity g is sqrt(2gh); the defaults give
    // sqrt(300), about 17.3 m/s. The clamp keeps a negative product from becoming NaN.
    const float upwardSpeed = std::sqrt(std::max(0.0f, 2 * m_Grivity * m_JumpHeight));
    car->SetVelocity(HorizontalVelocity(*car) + engine::Up * upwardSpeed);
    if (m_Particle)
        m_Particle->Play();
    if (m_Animation)
    {
        m_Animation->SetEnabled(true);    // PlayEffects disables it when the clip has ended
        m_Animation->Play();
    }
    YxTrigger::OnTriggerEnter(other);
}

glm::vec3 HbTriggerJump::HorizontalVelocity(const YxVehicleBase& car) const
{
    return engine::ProjectOnPlane(car.Velocity(), engine::Up);
}

glm::vec3 HbTriggerJumpForce::HorizontalVelocity(const YxVehicleBase& car) const
{
    const glm::vec3 own = HbTriggerJump::HorizontalVelocity(car);
    // The default limit of 40 km/h is about 11.1 m/s. A car at 10 m/s that faces its way on level
    // ground leaves at 23 m/s.
    if (engine::Length(own) > KMHToMPS(m_ForceEnableSpeedKMPerHour))
        return own;
    return own + engine::ProjectOnPlane(car.Object().ForwardDirection() * m_Force, engine::Up);
}
}    // namespace game
