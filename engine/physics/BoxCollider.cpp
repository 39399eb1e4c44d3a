/*
 * Builds a Bullet box from the size and centre, with the object's scale applied.
 */
#include "engine/physics/BoxCollider.h"

#include "engine/physics/bullet/Shapes.h"

namespace engine
{
DESCRIBE(BoxCollider, size, centre)

Collider::ShapeValues BoxCollider::Values() const
{
    return {size.x, size.y, size.z, centre.x, centre.y, centre.z};
}

BulletShape BoxCollider::MakeShape(const glm::mat4& toBulletObject) const
{
    const ShapePose shapePose(toBulletObject, centre);
    // Bullet takes half extents. Mirroring scales are made positive, and flat boxes keep a minimal
    // thickness.
    const glm::vec3 half = glm::max(glm::abs(size * shapePose.scale) / 2.0f, glm::vec3(0.001f));
    return {std::make_unique<btBoxShape>(ToBullet(half)), shapePose.localPose};
}
}    // namespace engine
