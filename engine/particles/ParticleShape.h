// Where particles start, and in which direction they fly.
#pragma once

#include "engine/math/Random.h"
#include "engine/reflect/Describe.h"

namespace engine
{
enum class ParticleSource
{
    Point,     // particles fly forward from one point
    Cone,      // particles fly forward from a disc and spread out
    Sphere,    // particles fly outward from anywhere in a sphere
    Dome,      // particles fly outward from the upper half of a sphere
    Box        // particles fly forward from anywhere in a box
};
DESCRIBE_ENUM(ParticleSource, Point, Cone, Sphere, Dome, Box)

class ParticleShape
{
    GROUP(ParticleShape)

public:
    // Picks where a particle starts and in which direction it flies, in the particle system's local
    // space.
    void PickStart(Random& random, glm::vec3& position, glm::vec3& direction) const;

private:
    ParticleSource m_Source = ParticleSource::Point;
    float m_Radius = 0;     // of disc, sphere and dome
    float m_Spread = 25;    // angle between the axis and the side of the cone, in degrees
    glm::vec3 m_BoxSize{1};
};
}    // namespace engine
