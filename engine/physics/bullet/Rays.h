// Finds the nearest hit of a ray. A race casts thousands per second, nearly all to find the road.
// Bullet's own search would traverse the whole world for each, and test a long slanted ray against
// far too many triangles.
#pragma once

#include "engine/physics/bullet/Bullet.h"
#include "engine/physics/bullet/TriangleTree.h"

namespace engine
{
using IsWanted = std::function<bool(const Collider&)>;

// A search tree of the meshes on one layer, such as roads and fences. Their vertices are in world
// space.
class SceneryTree
{
public:
    // For fast searches, neighbours in the list should be close to each other in the world.
    explicit SceneryTree(const std::vector<const btCollisionObject*>& meshes);

    // The mesh with the nearest face on the ray. Null if no face is nearer than the ray's nearest
    // hit so far.
    const btCollisionObject* Cast(TreeRay& ray, const IsWanted& isWanted) const;

private:
    struct Mesh
    {
        const btCollisionObject* object;
        const TriangleTree* triangles;
    };

    void Search(const TreeNode& treeNode, TreeRay& ray, const IsWanted& isWanted,
                const btCollisionObject*& nearest) const;

    std::vector<Mesh> m_Meshes;
    std::vector<TreeNode> m_Nodes;    // never empty; the root is last
};

// Everything that rays can hit.
struct RayTargets
{
    std::map<int, SceneryTree> scenery;        // by layer
    std::vector<btCollisionObject*> others;    // karts and other objects: only a few
};

class NearestHit : public btCollisionWorld::ClosestRayResultCallback
{
public:
    NearestHit(const RayTargets& targets, const btVector3& from, const btVector3& to,
               uint32_t layers, const IsWanted& isWanted);

    Collider* m_Collider = nullptr;    // null if nothing was hit

    btScalar addSingleResult(btCollisionWorld::LocalRayResult& result,
                             bool isNormalInWorld) override;

private:
    // True if the ray enters the box before its nearest hit so far.
    bool HitsBox(const btBroadphaseProxy& box) const;
    void Test(btCollisionObject& object);
    void AddHit(const btCollisionObject& object, const TreeRay& ray);

    bool IsWantedHit(const Collider& collider) const;

    uint32_t m_Layers;
    const IsWanted& m_IsWanted;
    Lanes m_RayFractionPerMetre{};    // 1 / the ray's length along each axis
};
}    // namespace engine
