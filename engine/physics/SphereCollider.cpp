/*
 * Turns a radius and a centre into a Bullet sphere, posed relative to the Bullet object.
 */
#include "engine/physics/SphereCollider.h"

#include "engine/physics/bullet/Shapes.h"

namespace engine
{
DESCRIBE(SphereCollider, radius, centre)

Collider::ShapeValues SphereCollider::Values() const
{
    return {radius, centre.x, centre.y, centre.z};
}

BulletShape SphereCollider::MakeShape(const glm::mat4& toBulletObject) const
{
    const ShapePose shapePose(toBulletObject, centre);
    // A Bullet sphere has one radius: 0.5 at a scale of (1, 2, 3) becomes 1.5. The minimum keeps
    // it above zero.
    const float scale = std::max({shapePose.scale.x, shapePose.scale.y, shapePose.scale.z});
    return {std::make_unique<btSphereShape>(std::max(radius * scale, 0.001f)), shapePose.localPose};
}
}    // namespace engine
