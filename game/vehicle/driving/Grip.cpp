/*
 * Controls the sideways stiffness of the car and pushes it briefly after a drift. UpdateStiffness
 * chooses the value for the car's state and starts a coroutine that blends to it, while Slide sets
 * a value at once and returns to UpdateStiffness half a second later. m_CurrentStiffness holds the
 * last value applied, from which the next blend starts.
 */
#include "game/vehicle/driving/Grip.h"

#include "game/core/logs/YxLog.h"
#include "game/vehicle/YxVehicleBase.h"
#include "game/vehicle/tuning/StatValue.h"

namespace game
{
DESCRIBE(Grip, Start_StiffnessSideway, CoroutineSlide, Start_ForceAccelThanDriftEnd)

void Grip::Tune()
{
    // The cap of 175 leaves a stiffness of at least 25 in a drift, given the default of 200.
    m_DriftStiffness = engine::Clamp(StatValue("드리프트 미끄러짐v"), 0.0f, 175.0f);
    m_DriftDeltaStiffness = m_ConstDefaultStiffness - m_DriftStiffness;
    m_DefaultStiffness = m_ConstDefaultStiffness;
}

void Grip::SetDefaultStiffness(float stiffness)
{
    m_DefaultStiffness = stiffness > 0 ? stiffness : m_ConstDefaultStiffness;
    UpdateStiffness();
}

void Grip::SetExtraDriftStiffness(float stiffness)
{
    m_AddDriftDeltaStiffness = stiffness;
    // Outside a drift, the value is only stored, and UpdateStiffness picks it up when the car next
    // drifts.
    if (m_Car.m_Drift->m_OnDriftState)
        UpdateStiffness();
}

void Grip::SetStiffnessSideway(float stiffness)
{
    m_CurrentStiffness = stiffness;
    m_Car.m_Chassis.SetSidewaysStiffness(stiffness);
}

void Grip::StartStiffnessSideway(float stiffness)
{
    m_Car.Restart(&Grip::Start_StiffnessSideway, stiffness);
}

engine::Routine Grip::Start_StiffnessSideway(float stiffness)
{
    for (float fraction = 0; fraction < 1;)
    {
        fraction += m_Car.m_Motion->m_FixedDelta * 5;
        // Each step blends from the value just set, so the change runs ahead of a straight line:
        // from 200 to 100 at 0.02 s per step, it goes to 190, then 172.
        SetStiffnessSideway(engine::Lerp(m_CurrentStiffness, stiffness, fraction));
        co_await engine::PhysicsStep();
    }
    SetStiffnessSideway(stiffness);
}

// Computer rivals only appear to drift: their cars keep their full grip.
void Grip::UpdateStiffness()
{
    const bool slides =
        m_Car.m_Drift->m_OnDriftState && (m_Car.IsVehicleLocal() || !m_Car.IsPlayerTypeAI());
    StartStiffnessSideway(slides ? m_DriftDeltaStiffness + m_AddDriftDeltaStiffness
                                 : m_DefaultStiffness);
}

void Grip::Slide(float stiffness)
{
    m_Car.Restart(&Grip::CoroutineSlide, stiffness);
}

engine::Routine Grip::CoroutineSlide(float stiffness)
{
    constexpr float Duration = 0.5f;
    SetStiffnessSideway(stiffness);
    co_await engine::Seconds(Duration);
    // Reads the state again after the wait, so a drift begun meanwhile gets its drift stiffness.
    UpdateStiffness();
}

void Grip::StartForceAccelThanDriftEnd()
{
    m_Car.Restart(&Grip::Start_ForceAccelThanDriftEnd);
}

engine::Routine Grip::Start_ForceAccelThanDriftEnd()
{
    constexpr float Duration = 0.5f;
    const Motion& motion = m_Car.m_Motion;
    const Drive& drive = m_Car.m_Drive;
    for (float elapsed = 0; elapsed < Duration; elapsed += motion->m_FixedDelta)
    {
        if (m_Car.m_Progress->m_OnJumpTarget || m_Car.m_Stops->m_OnStopState)
        {
            YxLog::Nor("Start_ForceAccelThanDriftEnd end ");
            co_return;
        }
        const engine::SceneObject& car = m_Car.Object();
        const glm::vec3 direction = engine::Normalise(
            car.RightDirection() * motion->m_fVelocityRightDot + car.ForwardDirection());
        // At 20 m/s with the default threshold of 41.666 this is 0.52. The minimum keeps some push
        // even above the threshold.
        const float slowness = engine::Clamp(
            1 - drive->m_CurrentSpeedPerSecond / drive->m_ThrDriftMgnSpeed, 0.15f, 1.0f);
        const float strength =
            drive->m_ThrDriftMgnSpeed * slowness * motion->m_fSinDecelerationRatio;
        m_Car.Push(direction * strength * 2.3f);
        co_await engine::PhysicsStep();
    }
}
}    // namespace game
