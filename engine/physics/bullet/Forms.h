// Bullet shapes from the colliders' values.
#pragma once

#include "engine/physics/bullet/Bullet.h"
#include "engine/physics/bullet/TriangleTree.h"

namespace engine
{
// A matrix taken apart, for shapes that Bullet knows only upright and around their centre.
struct Placed
{
    Placed(const glm::mat4& toHolder, const glm::vec3& centre);

    glm::vec3 scale;
    btTransform place;
};

std::unique_ptr<btCollisionShape> MakeHull(std::vector<glm::vec3> points,
                                           const glm::mat4& toHolder);
std::unique_ptr<btCollisionShape> MakeMesh(Triangles triangles, const glm::mat4& toHolder);

// --- of what MakeMesh has made ---
const TriangleTree& TreeOfMesh(const btCollisionShape& mesh);
// Lets contacts tell edges that can be felt from those between two triangles of one surface. Only
// loose things other than boxes need it, and it takes longer than all the rest of a mesh.
void TellEdgesApart(const btCollisionShape& mesh);
}    // namespace engine
