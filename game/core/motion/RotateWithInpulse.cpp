/*
 * Turns an object by the difference between two points of an evenly decelerating motion, with the
 * elapsed time kept between calls.
 */
#include "game/core/motion/RotateWithInpulse.h"

#include "engine/object/World.h"
#include "game/core/motion/Speed.h"

namespace game
{
bool RotateWithInpulse::Update(engine::SceneObject& object)
{
    if (m_Angle <= 0)
        return true;
    const float before = m_DeltaTime;
    m_DeltaTime += engine::World::Get().Time().StepTime();
    // Becomes negative once the spin passes its stop at 2 * angle / velocity: 1 second for 90
    // degrees at 180 per second.
    const float turned = IntegrateDelta(before, m_DeltaTime, m_Velocity, m_Angle);
    m_AngleAccum += turned;

    const bool isOver = turned < 0;
    const float step = isOver ? m_Angle - m_AngleAccum : turned;
    const glm::vec3 euler = object.UpDirection() * (m_ClockWise ? step : -step);
    object.SetRotation(engine::FromEuler(euler) * object.Rotation());
    return isOver;
}
}    // namespace game
