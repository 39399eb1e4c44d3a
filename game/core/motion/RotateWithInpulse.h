// Spins an object about its own up axis by a set angle, gradually slowing down.
#pragma once

#include "engine/object/SceneObject.h"

namespace game
{
class RotateWithInpulse
{
public:
    // `velocity` is the initial speed in degrees per second, `angle` the total rotation in degrees.
    RotateWithInpulse(bool clockwise, float velocity, float angle)
        : m_ClockWise(clockwise), m_Velocity(velocity), m_Angle(angle)
    {
    }

    // Advances the spin by one time step. Returns true when it has ended.
    bool Update(engine::SceneObject& object);

private:
    bool m_ClockWise;
    float m_Velocity;
    float m_Angle;
    float m_AngleAccum = 0;
    float m_DeltaTime = 0;    // seconds since the start
};
}    // namespace game
