// A damped spring in one dimension, used to shake the camera.
#pragma once

#include "engine/math/Math.h"

namespace game
{
class Spring1D
{
public:
    Spring1D() = default;
    Spring1D(float spring, float damping, float velocity, float position, float target = 0)
        : m_SpringK(spring),
          m_DampingK(damping),
          m_PositionTarget(target),
          m_CurPosition(position),
          m_PrevPosition(position),
          m_CurVelocity(velocity)
    {
    }

    // Returns the new position, or infinity once the spring is at rest.
    float Update(float seconds)
    {
        const float force =
            -m_SpringK * (m_CurPosition - m_PositionTarget) - m_DampingK * m_CurVelocity;
        m_CurVelocity += force * seconds;
        m_CurPosition += m_CurVelocity * seconds;
        if (std::abs(m_PrevPosition - m_CurPosition) < MaxRestDistance &&
            std::abs(m_PositionTarget - m_CurPosition) < MaxRestDistance)
            return engine::Infinity;
        m_PrevPosition = m_CurPosition;
        return m_CurPosition;
    }

private:
    static constexpr float MaxRestDistance = 0.01f;

    float m_SpringK = 1000;
    float m_DampingK = 7;
    float m_PositionTarget = 0;
    float m_CurPosition = 0;
    float m_PrevPosition = 0;
    float m_CurVelocity = 0;
};
}    // namespace game
