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
    const ShapePose placed(toBulletObject, centre);
    const float scale = std::max({placed.scale.x, placed.scale.y, placed.scale.z});
    return {std::make_unique<btSphereShape>(std::max(radius * scale, 0.001f)), placed.localPose};
}
}    // namespace engine
