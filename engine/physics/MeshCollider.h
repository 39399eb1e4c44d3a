#pragma once

#include "engine/physics/Collider.h"
#include "engine/physics/Triangles.h"

namespace engine
{
// Triangles: for roads, fences and other scenery, and for bodies that never leave kinematic.
// Without its own ("triangles": { "points": [[0, 0, 0], ...], "corners": [0, 1, 2, ...] }) it takes
// those that the same object shows when it is first needed.
class MeshCollider : public Collider
{
    COMPONENT(MeshCollider, Collider)

public:
    // A fence: one layer of triangles that all face the road, from 0.5 m below it to 2 m above.
    // Whatever touches it is pushed straight off its face, so that seams between triangles or
    // between fences stop nobody. Let the road reach 1 m beyond it.
    bool sheet = false;

    void SetTriangles(Triangles own);
    Triangles GetTriangles() const;

protected:
    FormValues Values() const override;
    BulletForm MakeForm(const glm::mat4& toHolder) const override;

private:
    Triangles triangles;    // named as scenes write it
    int m_Changes = 0;
};

// The convex hull of such a mesh, or of points alone: for everything that moves. It keeps its exact
// form under uneven scale.
class ConvexCollider : public MeshCollider
{
    COMPONENT(ConvexCollider, MeshCollider)

public:
    void SetPoints(std::vector<glm::vec3> points) { SetTriangles({std::move(points), {}}); }

protected:
    BulletForm MakeForm(const glm::mat4& toHolder) const override;
};
}    // namespace engine
