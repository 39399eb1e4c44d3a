// Finds the triangles of a mesh that a ray may meet. It is Bullet's tree of the mesh with the same
// boxes in the same order, but four to a fork and unpacked, so that a ray asks four at once.
#pragma once

#include "engine/physics/Lanes.h"
#include "engine/physics/Triangles.h"

#include <array>

class btQuantizedBvh;
class btTriangleCallback;

namespace engine
{
class TriangleTree
{
public:
    TriangleTree(const Triangles& triangles, btQuantizedBvh& source);    // refers to the triangles

    // Hands over all whose boxes the ray passes, up to a share of its length.
    void Search(const btVector3& from, const btVector3& to, float share,
                btTriangleCallback& found) const;

private:
    static constexpr int Ways = 4;

    // A box in each lane.
    struct Fork
    {
        Lanes sides[2][3]{};             // low and high, along each axis
        std::array<int, Ways> next{};    // a fork, or ~triangle
        int ways = 0;
    };
    struct Ray
    {
        Lanes from[3];
        Lanes sharePerMetre[3];
        int nearSide[3];
        Lanes end;
    };

    int AddFork(btQuantizedBvh& source, int node);
    void Search(const Fork& fork, const Ray& ray, btTriangleCallback& found) const;
    void HandOver(int triangle, btTriangleCallback& found) const;

    const Triangles& m_Triangles;
    std::vector<Fork> m_Forks;    // the root first
};
}    // namespace engine
