/*
 * Sets the sideways friction of the wheels and pushes the car forward for a moment after a drift.
 * The setters store a stiffness and apply it only in the state it belongs to: the default outside
 * a drift, the delta within one. Changes are blended in by a routine that replaces the one before
 * it and continues from m_CurrentStiffness, so grip doesn't jump when blends overlap.
 */
#include "game/vehicle/Grip.h"

#include "engine/physics/Wheel.h"
#include "game/vehicle/YxVehicleBase.h"

namespace game
{
DESCRIBE(Grip, Start_StiffnessSideway, Start_ForceAccelThanDriftEnd)

void Grip::SetDefaultStiffness(float stiffness)
{
    // Zero or a negative value restores the constant default. During a drift the value is only
    // stored.
    m_DefaultStiffness = stiffness > 0 ? stiffness : m_ConstDefaultStiffness;
    if (!m_Car.m_Drift.m_OnDriftState)
        StartStiffnessSideway(m_DefaultStiffness);
}

void Grip::SetAddDriftDeltaStiffness(float stiffness)
{
    m_AddDriftDeltaStiffness = stiffness;
    // The extra replaces the previous extra instead of adding to it.
    if (m_Car.m_Drift.m_OnDriftState)
        StartStiffnessSideway(m_DriftDeltaStiffness + stiffness);
}

void Grip::SetStiffnessSideway(float stiffness)
{
    m_CurrentStiffness = stiffness;
    for (auto* const wheels : {&m_Car.m_Chassis.m_ArrayFWheel, &m_Car.m_Chassis.m_ArrayRWheel})
        for (YxWheel& wheel : *wheels)
            if (wheel.m_Collider)
                wheel.m_Collider->sidewaysFriction.stiffness = stiffness;
}

void Grip::StartStiffnessSideway(float stiffness)
{
    m_Car.Stop(&Grip::Start_StiffnessSideway);
    m_Car.Start(&Grip::Start_StiffnessSideway, stiffness);
}

engine::Routine Grip::Start_StiffnessSideway(float stiffness)
{
    for (float share = 0; share < 1;)
    {
        // At a step of 0.02 s the share grows by 0.1, so the blend takes about 0.2 s. Each step
        // starts from the value already reached, which makes it faster than linear: from 1 to 0 it
        // goes 0.9, 0.72, 0.504.
        share += m_Car.m_Motion.m_FixedDelta * 5;
        SetStiffnessSideway(engine::Lerp(m_CurrentStiffness, stiffness, share));
        co_await engine::PhysicsStep();
    }
    // Lands on the exact target, whatever share the last step reached.
    SetStiffnessSideway(stiffness);
}

void Grip::StartForceAccelThanDriftEnd()
{
    m_Car.Stop(&Grip::Start_ForceAccelThanDriftEnd);
    m_Car.Start(&Grip::Start_ForceAccelThanDriftEnd);
}

engine::Routine Grip::Start_ForceAccelThanDriftEnd()
{
    constexpr float Duration = 0.5f;
    const Motion& motion = m_Car.m_Motion;
    Drive& drive = m_Car.m_Drive;
    for (float elapsed = 0; elapsed < Duration; elapsed += motion.m_FixedDelta)
    {
        if (m_Car.m_Progress.m_OnJumpTarget || m_Car.m_SlowDowns.m_OnStopState)
            co_return;
        const engine::SceneObject& car = m_Car.Object();
        // Leans from straight ahead toward the side given by m_fVelocityRightDot; at 0 the push is
        // purely forward.
        const glm::vec3 direction = engine::Normalise(
            car.RightDirection() * motion.m_fVelocityRightDot + car.ForwardDirection());
        // The slower the car, the stronger the push. With m_ThrDriftMgnSpeed at 20, a speed of 5
        // gives 0.75, while 19 gives 0.05, which is raised to 0.15. m_ThrDriftMgnSpeed must not be
        // 0.
        const float slowness = engine::Clamp(
            1 - drive.m_CurrentSpeedPerSecond / drive.m_ThrDriftMgnSpeed, 0.15f, 1.0f);
        drive.m_ThrDriftMgn = drive.m_ThrDriftMgnSpeed * slowness * motion.m_fSinDecelerationRatio;
        m_Car.Push(direction * drive.m_ThrDriftMgn * 2.3f);
        co_await engine::PhysicsStep();
    }
}
}    // namespace game
