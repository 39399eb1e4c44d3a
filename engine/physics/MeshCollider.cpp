/*
 * Builds Bullet shapes for mesh and hull colliders, both from what GetTriangles returns when the
 * shape is made.
 */
#include "engine/physics/MeshCollider.h"

#include "engine/base/Log.h"
#include "engine/physics/bullet/Shapes.h"

namespace engine
{
DESCRIBE(Triangles, points, corners)
DESCRIBE(MeshCollider, sheet, triangles)
DESCRIBE(ConvexCollider)

void MeshCollider::SetTriangles(Triangles own)
{
    triangles = std::move(own);
    ++m_ChangeCount;
}

Triangles MeshCollider::GetTriangles() const
{
    // Tests the points, not the corners, as SetPoints gives a hull points without any corners.
    if (!triangles.points.empty())
        return triangles;
    for (const Component* component : Object().Components())
        if (const auto* shown = dynamic_cast<const TriangleSource*>(component))
            return shown->GetTriangles();
    WarnOnce(Object().Name() + ": " + std::string(Class().Name()) +
             " has no triangles, it is ignored");
    return {};
}

Collider::ShapeValues MeshCollider::Values() const
{
    // The counter stands for the triangles, so a new set changes the values without a comparison
    // of points.
    return {float(m_ChangeCount)};
}

BulletShape MeshCollider::MakeShape(const glm::mat4& toBulletObject) const
{
    return {MakeMesh(GetTriangles(), toBulletObject)};
}

BulletShape ConvexCollider::MakeShape(const glm::mat4& toBulletObject) const
{
    return {MakeHull(GetTriangles().points, toBulletObject)};
}
}    // namespace engine
