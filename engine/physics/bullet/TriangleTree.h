// Finds where a ray first meets a mesh. It is Bullet's tree of the mesh with the same boxes in the
// same order, but four to a fork and unpacked, so that a ray asks four at once.
#pragma once

#include "engine/physics/Triangles.h"
#include "engine/physics/bullet/Lanes.h"

#include <array>

class btQuantizedBvh;

namespace engine
{
struct Face
{
    btVector3 corners[3];
    btVector3 normal;    // as long as twice the area
    float level;         // of the corners, along the normal
};

// On its way through trees, in their space.
struct TreeRay
{
    TreeRay(const btVector3& from, const btVector3& to, float share);

    btVector3 Normal() const;    // of the nearest face, toward the ray's start

    btVector3 from;
    btVector3 to;
    Lanes start[3];
    Lanes sharePerMetre[3];
    int nearSide[3];
    Lanes end;    // before the mesh that is searched now

    float share;                   // of its length: what lies beyond doesn't count
    const Face* face = nullptr;    // the nearest so far
};

// Four boxes, one in each lane, and what each of them leads to.
struct Fork
{
    static constexpr int Ways = 4;

    void Add(const btVector3& low, const btVector3& high, int leadsTo);
    // A bit for each box that the ray passes before it meets anything.
    unsigned Passed(const TreeRay& ray) const;

    Lanes sides[2][3]{};             // low and high, along each axis
    std::array<int, Ways> next{};    // a fork, or ~leaf
    int ways = 0;
};

inline unsigned Fork::Passed(const TreeRay& ray) const
{
    Lanes enters = InAllLanes(0);
    Lanes leaves = ray.end;
#pragma GCC unroll 3
    for (int axis = 0; axis < 3; ++axis)
    {
        const auto shareAt = [&](int side)
        { return (sides[side][axis] - ray.start[axis]) * ray.sharePerMetre[axis]; };
        enters = Higher(enters, shareAt(ray.nearSide[axis]));
        leaves = Lower(leaves, shareAt(1 - ray.nearSide[axis]));
    }
    return BitsOf(enters <= leaves) & ((1 << ways) - 1);
}

class TriangleTree
{
public:
    TriangleTree(const Triangles& triangles, btQuantizedBvh& source);

    // Whether the ray meets a face nearer than before; of equally near ones the first.
    bool Cast(TreeRay& ray) const;

private:
    int AddFork(btQuantizedBvh& source, int node);
    void Search(const Fork& fork, TreeRay& ray) const;

    std::vector<Face> m_Faces;
    std::vector<Fork> m_Forks;    // the root first
};
}    // namespace engine
