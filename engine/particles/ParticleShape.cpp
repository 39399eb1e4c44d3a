/*
 * Picks a random start and direction for one particle, with all randomness drawn from the
 * generator that the caller passes in. Point and Box keep the default forward direction, while the
 * other sources derive position and direction from the same draw, so that particles fly away from
 * the centre.
 */
#include "engine/particles/ParticleShape.h"

#include <cmath>

namespace engine
{
DESCRIBE(ParticleShape, m_Source, m_Radius, m_Spread, m_BoxSize)

static glm::vec3 RandomDirection(Random& random)
{
    // An even draw of the height spreads directions evenly over the sphere, where two random
    // angles would crowd the poles.
    const float up = random.Range(-1.0f, 1.0f);
    const float angle = random.Range(0.0f, 6.2831853f);
    const float side = std::sqrt(std::max(0.0f, 1 - up * up));
    return {side * std::cos(angle), up, side * std::sin(angle)};
}

void ParticleShape::PickStart(Random& random, glm::vec3& position, glm::vec3& direction) const
{
    position = glm::vec3(0);
    direction = Forward;
    switch (m_Source)
    {
    case ParticleSource::Point:
        break;
    case ParticleSource::Cone:
    {
        // Particles that start farther from the centre fly off at a wider angle.
        const float angle = random.Range(0.0f, 6.2831853f);
        // Area grows with the square of the radius, so the root fills the disc evenly: a draw of
        // 0.25 lands at half the radius, and with half the spread.
        const float fraction = std::sqrt(random.Fraction());
        const float spread = fraction * glm::radians(m_Spread);
        const glm::vec3 outward(std::cos(angle), std::sin(angle), 0);
        position = outward * (fraction * m_Radius);
        direction = outward * std::sin(spread) + Forward * std::cos(spread);
        break;
    }
    case ParticleSource::Sphere:
    case ParticleSource::Dome:
        direction = RandomDirection(random);
        if (m_Source == ParticleSource::Dome)
            direction.y = std::abs(direction.y);
        // Volume grows with the cube of the radius: a draw of 0.125 lands at half of it.
        position = direction * (m_Radius * std::cbrt(random.Fraction()));
        break;
    case ParticleSource::Box:
        position = m_BoxSize * glm::vec3(random.Fraction() - 0.5f, random.Fraction() - 0.5f,
                                         random.Fraction() - 0.5f);
        break;
    }
}
}    // namespace engine
