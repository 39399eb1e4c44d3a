/*
 * Shakes the view by writing an offset to m_TargetAddPosition, which CameraChase adds to the point
 * it looks at. Swings follow a damped spring along one direction, while trembling picks random
 * offsets. Both run as routines on the camera that write once per physics step. They share the one
 * offset, so the last to write in a step wins, and whatever ends a shake must set it back to zero.
 */
#include "game/presentation/camera/CameraShakes.h"

#include "engine/object/World.h"
#include "game/core/motion/Spring1D.h"
#include "game/data/YxCSVDataPool.h"
#include "game/presentation/camera/YxVehicleCamera.h"

namespace game
{
DESCRIBE(CameraShakes, m_SpringK, m_DampingK, m_SpringVelocity, m_SpringPostionStart,
         m_SpringPositionTarget, m_MaxShakeTime, Swing, Wait, TrembleForSeconds, TrembleInZone,
         TrembleInBoost)

namespace
{
// Draws points from a cube until one lies in the unit sphere: (0.9, 0.9, 0) has a length of about
// 1.27 and is drawn again. The result is at most `power` long.
glm::vec3 RandomPointInSphere(float power)
{
    for (;;)
        if (const glm::vec3 point = RandomShift(glm::vec3(-1), glm::vec3(1));
            engine::Length(point) <= 1)
            return point * power;
}
}    // namespace

// --- swings ---

void CameraShakes::Shake(float strength, const glm::vec3& offset, float seconds)
{
    if (!m_Camera.Object().IsActiveInTree())
        return;
    // Ends the previous swing so that two springs don't compete for the offset.
    m_Camera.Stop(&CameraShakes::Swing);
    // Just the direction of `offset` counts, so it must not be zero. A strength of 25 applies the
    // spring's displacement unscaled, and 50 doubles it.
    m_Camera.Start(&CameraShakes::Swing, engine::Normalise(offset) * strength / 25.0f,
                   seconds > 0 ? seconds : m_MaxShakeTime);
}

void CameraShakes::ShakeAfter(float delay, float strength, const glm::vec3& offset)
{
    m_Camera.Start(&CameraShakes::Wait, delay, strength, offset);
}

// Takes the offset by value because the routine outlives the call that starts it, and a reference
// could dangle after the wait.
engine::Routine CameraShakes::Wait(float delay, float strength, glm::vec3 offset)
{
    co_await engine::Seconds(delay);
    Shake(strength, offset, 0);
}

void CameraShakes::StopShake()
{
    m_Camera.Stop(&CameraShakes::Swing);
    // A stopped routine doesn't reach its own reset, so the offset is cleared here.
    m_TargetAddPosition = glm::vec3(0);
}

engine::Routine CameraShakes::Swing(glm::vec3 direction, float seconds)
{
    const float step = engine::World::Get().Time().PhysicsStep();
    Spring1D spring(m_SpringK, m_DampingK, m_SpringVelocity, m_SpringPostionStart,
                    m_SpringPositionTarget);
    // Includes the end time: 1 s in steps of 0.5 s gives three displacements.
    for (float elapsed = 0; elapsed <= seconds; elapsed += step)
    {
        const float displacement = spring.Update(step);
        // An infinite displacement must not reach the offset, where it would spoil the camera's
        // aim.
        if (displacement == engine::Infinity)
            break;
        m_TargetAddPosition = direction * displacement;
        co_await engine::PhysicsStep();
    }
    m_TargetAddPosition = glm::vec3(0);
}

// --- trembling ---

void CameraShakes::ShakeNew(float strength, float seconds)
{
    CameraShake_New.Stop();
    CameraShake_New = m_Camera.Start(&CameraShakes::TrembleForSeconds, strength, seconds);
}

void CameraShakes::StopShakeNew()
{
    // If this tremble isn't running, the offset may belong to another shake and is left alone.
    if (!CameraShake_New.IsRunning())
        return;
    CameraShake_New.Stop();
    m_TargetAddPosition = glm::vec3(0);
}

engine::Routine CameraShakes::TrembleForSeconds(float strength, float seconds)
{
    const float step = engine::World::Get().Time().PhysicsStep();
    // Stops early when the GAUGE_3 boost ends.
    for (float elapsed = 0; elapsed <= seconds && m_Camera.HasBoost(eBoostType::GAUGE_3);
         elapsed += step)
    {
        m_TargetAddPosition = RandomPointInSphere(strength);
        co_await engine::PhysicsStep();
    }
    m_TargetAddPosition = glm::vec3(0);
}

void CameraShakes::ShakeNewTrigger(float power, bool active)
{
    // Stopping first also keeps repeated activation from starting a second routine.
    m_Camera.Stop(&CameraShakes::TrembleInZone);
    m_TargetAddPosition = glm::vec3(0);
    if (active)
        m_Camera.Start(&CameraShakes::TrembleInZone, power);
}

engine::Routine CameraShakes::TrembleInZone(float power)
{
    // Has no end of its own; ShakeNewTrigger has to stop it.
    for (;;)
    {
        if (CameraShake_New.IsRunning())    // lets ShakeNew set the offset in every other step
            co_await engine::PhysicsStep();
        m_TargetAddPosition = RandomPointInSphere(power);
        co_await engine::PhysicsStep();
    }
}

void CameraShakes::ActiveShakeBoost3(bool active)
{
    m_Camera.Stop(&CameraShakes::TrembleInBoost);
    m_TargetAddPosition = glm::vec3(0);
    if (active)
        m_Camera.Start(&CameraShakes::TrembleInBoost);
}

engine::Routine CameraShakes::TrembleInBoost()
{
    const HbCSVConstFloatInfo& numbers = YxCSVDataPool::Init().IfConstFloatInfo;
    const float first = numbers.GetValue("3rdBoostShakeStartPower");
    const float last = numbers.GetValue("3rdBoostShakeTargetPower");
    const float change = numbers.GetValue("3rdBoostShakeChangeDuration");
    const float step = engine::World::Get().Time().PhysicsStep();
    for (float elapsed = 0; m_Camera.HasBoost(eBoostType::GAUGE_3); elapsed += step)
    {
        // Powers of 0.1 and 0.3 with a change of 2 s give 0.2 after 1 s. If the change isn't
        // positive, the power stays at the first value.
        m_TargetAddPosition =
            RandomPointInSphere(engine::Lerp(first, last, change > 0 ? elapsed / change : 0));
        co_await engine::PhysicsStep();
    }
    m_TargetAddPosition = glm::vec3(0);
}
}    // namespace game
