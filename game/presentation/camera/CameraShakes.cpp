#include "game/presentation/camera/CameraShakes.h"

#include "engine/object/World.h"
#include "game/core/motion/Spring1D.h"
#include "game/data/YxCSVDataPool.h"
#include "game/presentation/camera/YxVehicleCamera.h"
#include "game/vehicle/YxVehicleBase.h"

namespace game
{
DESCRIBE(CameraShakes, m_SpringK, m_DampingK, m_SpringVelocity, m_MaxShakeTime, Swing, Wait,
         TrembleInVolume, TrembleInBoost)

namespace
{
glm::vec3 Tremble(float power)
{
    const glm::vec3 direction = engine::Normalise(RandomShift(glm::vec3(-1), glm::vec3(1)));
    return direction * RandomShift(glm::vec3(0), glm::vec3(1)).x * power;
}
}    // namespace

void CameraShakes::Shake(float strength, const glm::vec3& least, const glm::vec3& most)
{
    m_Camera.Stop(&CameraShakes::Swing);
    m_Camera.Start(&CameraShakes::Swing,
                   engine::Normalise(RandomShift(least, most)) * strength / 25.0f);
}

void CameraShakes::ShakeAfter(float seconds, float strength, const glm::vec3& least,
                              const glm::vec3& most)
{
    m_Camera.Start(&CameraShakes::Wait, seconds, strength, RandomShift(least, most));
}

engine::Routine CameraShakes::Wait(float seconds, float strength, glm::vec3 direction)
{
    co_await engine::Seconds(seconds);
    Shake(strength, direction, direction);
}

void CameraShakes::StopShake()
{
    m_Camera.Stop(&CameraShakes::Swing);
    m_TargetAddPosition = glm::vec3(0);
}

engine::Routine CameraShakes::Swing(glm::vec3 direction)
{
    const float step = engine::World::Get().Time().PhysicsStep();
    Spring1D spring(m_SpringK, m_DampingK, m_SpringVelocity, 0);
    for (float elapsed = 0; elapsed < m_MaxShakeTime; elapsed += step)
    {
        const float away = spring.Update(step);
        if (away == engine::Infinity)
            break;
        m_TargetAddPosition = direction * away;
        co_await engine::PhysicsStep();
    }
    m_TargetAddPosition = glm::vec3(0);
}

void CameraShakes::ShakeNewTrigger(float power, bool active)
{
    m_Camera.Stop(&CameraShakes::TrembleInVolume);
    m_TargetAddPosition = glm::vec3(0);
    if (active)
        m_Camera.Start(&CameraShakes::TrembleInVolume, power);
}

engine::Routine CameraShakes::TrembleInVolume(float power)
{
    for (;;)
    {
        m_TargetAddPosition = Tremble(power);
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
        m_TargetAddPosition =
            Tremble(engine::Lerp(first, last, engine::InverseLerp(0, change, elapsed)));
        co_await engine::PhysicsStep();
    }
    m_TargetAddPosition = glm::vec3(0);
}
}    // namespace game
