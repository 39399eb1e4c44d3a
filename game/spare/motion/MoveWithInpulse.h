// Pushes an object a set distance through the world, gradually slowing down.
#pragma once

#include "engine/object/SceneObject.h"

namespace game
{
class MoveWithInpulse
{
public:
    // Initial velocity in m/s, distance in metres. If either isn't positive, the push ends
    // immediately.
    MoveWithInpulse(const glm::vec3& direction, float velocity, float distance)
        : m_Direction(engine::Normalise(direction)), m_Velocity(velocity), m_Distance(distance)
    {
    }

    // Advances the push by one time step. Returns true when it has ended.
    bool Update(engine::SceneObject& object);

private:
    glm::vec3 m_Direction;
    float m_Velocity;
    float m_Distance;
    float m_DistanceAccum = 0;
    float m_DeltaTime = 0;    // seconds since the start
};
}    // namespace game
