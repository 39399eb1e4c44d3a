// Pushes an object a set distance through the world, ever slower.
#pragma once

#include "engine/object/SceneObject.h"

namespace game
{
class MoveWithInpulse
{
public:
    // Metres a second at the start, and metres. Without either the push is over at once.
    MoveWithInpulse(const glm::vec3& direction, float velocity, float distance)
        : m_Direction(engine::Normalise(direction)), m_Velocity(velocity), m_Distance(distance)
    {
    }

    // One step of the clock; true when the push is over.
    bool Update(engine::SceneObject& object);

private:
    glm::vec3 m_Direction;
    float m_Velocity;
    float m_Distance;
    float m_DistanceAccum = 0;
    float m_DeltaTime = 0;    // since the start
};
}    // namespace game
