/*
 * Builds a Bullet capsule along the y axis, with the object's scale applied.
 */
#include "engine/physics/CapsuleCollider.h"

#include "engine/physics/bullet/Shapes.h"

namespace engine
{
DESCRIBE(CapsuleCollider, radius, height, centre)

Collider::ShapeValues CapsuleCollider::Values() const
{
    return {radius, height, centre.x, centre.y, centre.z};
}

BulletShape CapsuleCollider::MakeShape(const glm::mat4& toBulletObject) const
{
    const ShapePose shapePose(toBulletObject, centre);
    const float scaledRadius =
        std::max(radius * std::max(shapePose.scale.x, shapePose.scale.z), 0.001f);
    // Bullet's height excludes the caps: height 2 and radius 0.5 leave 1. A capsule shorter than
    // its caps becomes a sphere.
    const float cylinderHeight = std::max(height * shapePose.scale.y - 2 * scaledRadius, 0.0f);
    return {std::make_unique<btCapsuleShape>(scaledRadius, cylinderHeight), shapePose.localPose};
}
}    // namespace engine
