// Spins an object about its own upright axis by a set angle, ever slower.
#pragma once

#include "engine/object/SceneObject.h"

namespace game
{
class RotateWithInpulse
{
public:
    // Degrees, and degrees a second at the start.
    RotateWithInpulse(bool clockwise, float velocity, float angle)
        : m_ClockWise(clockwise), m_Velocity(velocity), m_Angle(angle)
    {
    }

    // One step of the clock; true when the spin is over.
    bool Update(engine::SceneObject& object);

private:
    bool m_ClockWise;
    float m_Velocity;
    float m_Angle;
    float m_AngleAccum = 0;
    float m_DeltaTime = 0;    // since the start
};
}    // namespace game
