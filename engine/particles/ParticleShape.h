// Where particles begin, and in which direction they fly.
#pragma once

#include "engine/math/Random.h"
#include "engine/reflect/Describe.h"

namespace engine
{
enum class ParticleSource
{
    Point,     // all forward
    Cone,      // forward, spread by an angle, from a disc
    Sphere,    // outward on all sides
    Dome,      // outward on the upper half
    Box        // forward from anywhere in a box
};
DESCRIBE_ENUM(ParticleSource, Point, Cone, Sphere, Dome, Box)

class ParticleShape
{
    GROUP(ParticleShape)

public:
    // In the system's own space.
    void Throw(Random& random, glm::vec3& position, glm::vec3& direction) const;

private:
    ParticleSource m_Source = ParticleSource::Point;
    float m_Radius = 0;     // of disc, sphere and dome
    float m_Spread = 25;    // degrees between the middle of the cone and its side
    glm::vec3 m_BoxSize{1};
};
}    // namespace engine
