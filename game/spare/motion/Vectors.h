// Lines, surfaces and throws.
#pragma once

#include "engine/math/Math.h"

namespace game
{
// How far a point lies along the endless line from start through end (negative behind the start),
// and how far beside it.
float DistanceAlongVector(const glm::vec3& point, const glm::vec3& start, const glm::vec3& end);
float DistanceToVector(const glm::vec3& point, const glm::vec3& start, const glm::vec3& end);

// Without a share of what leads away from a surface. What leads into it stays.
glm::vec3 RemoveNormalComponent(const glm::vec3& vector, const glm::vec3& normal, float ratio = 1);

// The launch of a throw that rises so high above its start, or to its end if that lies higher.
// Gravity is positive. A throw that neither rises nor falls takes no time and gets no velocity.
glm::vec3 CalculateVelocityParabolicMotion(const glm::vec3& start, const glm::vec3& end,
                                           float height, float gravity);
}    // namespace game
