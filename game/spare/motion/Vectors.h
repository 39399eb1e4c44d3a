// Geometry of lines, surfaces and throws.
#pragma once

#include "engine/math/Math.h"

namespace game
{
// A point's distance along the infinite line from start through end (negative before the start),
// and its distance from that line.
float DistanceAlongVector(const glm::vec3& point, const glm::vec3& start, const glm::vec3& end);
float DistanceToVector(const glm::vec3& point, const glm::vec3& start, const glm::vec3& end);

// Removes a fraction of the component that points away from the surface. A component that points
// into the surface is kept.
glm::vec3 RemoveNormalComponent(const glm::vec3& vector, const glm::vec3& normal, float ratio = 1);

// Launch velocity of a throw that rises to `height` above its start, or to its end if that is
// higher. Gravity is positive. Zero if the throw neither rises nor falls.
glm::vec3 CalculateVelocityParabolicMotion(const glm::vec3& start, const glm::vec3& end,
                                           float height, float gravity);
}    // namespace game
