// Finds where a ray first meets a mesh. It is Bullet's tree of the mesh with the same boxes in the
// same order, but four to a fork and unpacked, so that a ray asks four at once.
#pragma once

#include "engine/physics/Lanes.h"
#include "engine/physics/Triangles.h"

#include <array>
#include <optional>

class btQuantizedBvh;

namespace engine
{
class TriangleTree
{
public:
    struct Hit
    {
        float share;         // of the ray's length
        btVector3 normal;    // toward the ray's start
    };

    TriangleTree(const Triangles& triangles, btQuantizedBvh& source);

    // The nearest before a share of the ray's length; of equally near ones the first.
    std::optional<Hit> Cast(const btVector3& from, const btVector3& to, float share) const;

private:
    static constexpr int Ways = 4;

    // A box in each lane.
    struct Fork
    {
        Lanes sides[2][3]{};             // low and high, along each axis
        std::array<int, Ways> next{};    // a fork, or ~triangle
        int ways = 0;
    };
    struct Face
    {
        btVector3 corners[3];
        btVector3 normal;    // as long as twice the area
        float level;         // of the corners, along the normal
    };
    struct Ray
    {
        btVector3 from;
        btVector3 to;
        Lanes start[3];
        Lanes sharePerMetre[3];
        int nearSide[3];
        Lanes end;

        float share;    // of the nearest hit so far
        const Face* nearest = nullptr;
    };

    int AddFork(btQuantizedBvh& source, int node);
    void Search(const Fork& fork, Ray& ray) const;
    static void Test(const Face& face, Ray& ray);

    std::vector<Face> m_Faces;
    std::vector<Fork> m_Forks;    // the root first
};
}    // namespace engine
