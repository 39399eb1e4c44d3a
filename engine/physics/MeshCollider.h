#pragma once

#include "engine/physics/Collider.h"
#include "engine/physics/Triangles.h"

namespace engine
{
// A triangle mesh, for roads, fences and other scenery, and for bodies that are always kinematic.
// Uses its own triangles ("triangles": { "points": [[0, 0, 0], ...], "corners": [0, 1, 2, ...] })
// or, if it has none, those that its object renders.
class MeshCollider : public Collider
{
    COMPONENT(MeshCollider, Collider)

public:
    // For fences: a single layer of triangles that all face the road. Objects are pushed off it at
    // right angles, so that they don't catch on seams between triangles or fences. A fence should
    // reach from 0.5 m below the road to at least 2 m above it. The road should continue for 1 m
    // behind the fence.
    bool sheet = false;

    void SetTriangles(Triangles own);
    Triangles GetTriangles() const;

protected:
    ShapeValues Values() const override;
    BulletShape MakeShape(const glm::mat4& toBulletObject) const override;

private:
    Triangles triangles;    // without m_, as scenes and templates use this name
    int m_ChangeCount = 0;
};

// The convex hull of a mesh or of a list of points, for objects that move. Exact even with
// non-uniform scale.
class ConvexCollider : public MeshCollider
{
    COMPONENT(ConvexCollider, MeshCollider)

public:
    void SetPoints(std::vector<glm::vec3> points) { SetTriangles({std::move(points), {}}); }

protected:
    BulletShape MakeShape(const glm::mat4& toBulletObject) const override;
};
}    // namespace engine
