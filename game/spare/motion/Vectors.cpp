/*
 * Projects points onto lines and vectors onto surface normals, and solves in closed form for the
 * launch velocity of a throw. No state is kept between calls.
 */
#include "game/spare/motion/Vectors.h"

namespace game
{
float DistanceAlongVector(const glm::vec3& point, const glm::vec3& start, const glm::vec3& end)
{
    return glm::dot(point - start, engine::Normalise(end - start));
}

float DistanceToVector(const glm::vec3& point, const glm::vec3& start, const glm::vec3& end)
{
    const glm::vec3 projection =
        engine::Normalise(end - start) * DistanceAlongVector(point, start, end);
    return engine::Length(point - start - projection);
}

glm::vec3 RemoveNormalComponent(const glm::vec3& vector, const glm::vec3& normal, float ratio)
{
    // Zero or less means the vector runs along or into the surface, so nothing is removed.
    if (glm::dot(normal, vector) <= 0)
        return vector;
    return vector - engine::ProjectOnVector(vector, normal) * ratio;
}

glm::vec3 CalculateVelocityParabolicMotion(const glm::vec3& start, const glm::vec3& end,
                                           float height, float gravity)
{
    const glm::vec3 offset = end - start;
    // Taking the largest of the three keeps both `rise` and `fall` from being negative, as the
    // square roots require. With offset (6, 0, 0), height 5 and gravity 10, both are 5, the flight
    // lasts 1 + 1 seconds and the velocity is (3, 10, 0).
    const float rise = std::max({height, offset.y, 0.0f});
    const float fall = rise - offset.y;
    const float seconds = std::sqrt(2 * rise / gravity) + std::sqrt(2 * fall / gravity);
    // A flight time of zero would otherwise be a divisor below.
    if (seconds == 0)
        return glm::vec3(0);
    return {offset.x / seconds, std::sqrt(2 * gravity * rise), offset.z / seconds};
}
}    // namespace game
