// Finds the first hit of a ray with a mesh. The tree has the same boxes as Bullet's own, in the
// same order, but unpacked and with eight per node, so that a ray visits few nodes. It tests four
// boxes at a time.
#pragma once

#include "engine/physics/Triangles.h"
#include "engine/physics/bullet/Lanes.h"

#include <array>

class btQuantizedBvh;

namespace engine
{
struct Face
{
    btVector3 vertices[3];
    btVector3 normal;    // its length is twice the triangle's area
    float level;         // distance of the plane from the origin, times the normal's length
};

// A ray during a search, in the space of the trees.
struct TreeRay
{
    TreeRay(const btVector3& from, const btVector3& to, float fraction);

    btVector3 Normal() const;    // of the nearest face, towards the ray's start

    btVector3 from;
    btVector3 to;
    Lanes start[3];
    Lanes rayFractionPerMetre[3];
    int nearSide[3];
    // Skips boxes that the ray enters beyond this fraction of its length. Set when a search begins,
    // the same in all lanes.
    Lanes end;

    float fraction;                // only hits before this fraction of the ray's length count
    const Face* face = nullptr;    // the nearest face hit so far
};

// Four boxes, one per SIMD lane.
struct FourBoxes
{
    // One bit for each box that the ray enters before `ray.end`. The bits of unused boxes are
    // meaningless.
    unsigned HitBy(const TreeRay& ray) const;

    Lanes sides[2][3]{};    // the boxes' lower and upper bounds along each axis
};

inline unsigned FourBoxes::HitBy(const TreeRay& ray) const
{
    Lanes enters = InAllLanes(0);
    Lanes leaves = ray.end;
#pragma GCC unroll 3
    for (int axis = 0; axis < 3; ++axis)
    {
        const auto fractionAt = [&](int side)
        { return (sides[side][axis] - ray.start[axis]) * ray.rayFractionPerMetre[axis]; };
        enters = Max(enters, fractionAt(ray.nearSide[axis]));
        leaves = Min(leaves, fractionAt(1 - ray.nearSide[axis]));
    }
    return BitsOf(enters <= leaves);
}

// A tree node with up to eight boxes, and the child in each box.
struct TreeNode
{
    static constexpr int MaxBoxes = 8;

    void Add(const btVector3& low, const btVector3& high, int child);
    // One bit for each box that the ray enters before `ray.end`.
    unsigned BoxesHit(const TreeRay& ray) const
    {
        return (boxes[0].HitBy(ray) | boxes[1].HitBy(ray) << 4) & ((1 << boxCount) - 1);
    }

    FourBoxes boxes[2];
    std::array<int, MaxBoxes> next{};    // index of a child node, or ~index of a triangle or mesh
    int boxCount = 0;
};

class TriangleTree
{
public:
    TriangleTree(const Triangles& triangles, btQuantizedBvh& source);

    // Returns true if a face of this mesh is nearer than the ray's nearest hit so far. This face
    // then becomes the ray's nearest hit.
    bool Cast(TreeRay& ray) const;

private:
    int AddNode(btQuantizedBvh& source, int node);
    void Search(const TreeNode& treeNode, TreeRay& ray) const;

    std::vector<Face> m_Faces;
    std::vector<TreeNode> m_Nodes;    // root first
};
}    // namespace engine
