/*
 * Moves an object along m_Direction by one time step per call, until Update returns true.
 * IntegrateDelta gets the elapsed time before and after the step, and a negative result ends the
 * movement.
 */
#include "game/spare/motion/MoveWithInpulse.h"

#include "engine/object/World.h"
#include "game/core/motion/Speed.h"

namespace game
{
bool MoveWithInpulse::Update(engine::SceneObject& object)
{
    if (m_Distance <= 0 || m_Velocity <= 0)
        return true;
    const float before = m_DeltaTime;
    m_DeltaTime += engine::World::Get().Time().StepTime();
    const float covered = IntegrateDelta(before, m_DeltaTime, m_Velocity, m_Distance);
    m_DistanceAccum += covered;

    const bool isOver = covered < 0;
    const glm::vec3 move = m_Direction * (isOver ? m_Distance - m_DistanceAccum : covered);
    // Adding NaN would make the object's position NaN for good.
    if (!std::isnan(move.x))
        object.SetPosition(object.Position() + move);
    return isOver;
}
}    // namespace game
