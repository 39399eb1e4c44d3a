// Creates the Bullet shapes of colliders.
#pragma once

#include "engine/physics/bullet/Bullet.h"
#include "engine/physics/bullet/TriangleTree.h"

namespace engine
{
// A matrix split into scale and pose, for shapes that Bullet only supports upright and centred.
struct ShapePose
{
    ShapePose(const glm::mat4& toBulletObject, const glm::vec3& centre);

    glm::vec3 scale;
    btTransform localPose;
};

std::unique_ptr<btCollisionShape> MakeHull(std::vector<glm::vec3> points,
                                           const glm::mat4& toBulletObject);
std::unique_ptr<btCollisionShape> MakeMesh(Triangles triangles, const glm::mat4& toBulletObject);

// --- for shapes created by MakeMesh ---
const TriangleTree& TreeOfMesh(const btCollisionShape& mesh);
// Prepares a mesh so that contacts ignore edges within its flat surfaces. Call this at the first
// contact that needs it, as it takes longer than creating the mesh.
void MarkInternalEdges(const btCollisionShape& mesh);
}    // namespace engine
