// Finds the nearest hit of a ray. A race casts thousands each second, and nearly all look for the
// road: Bullet's own search would walk the whole world for each, and then take a long slanted ray
// for one that may meet any triangle of a mesh.
#pragma once

#include "engine/physics/bullet/Bullet.h"
#include "engine/physics/bullet/TriangleTree.h"

namespace engine
{
using IsWanted = std::function<bool(const Collider&)>;

// All meshes of a layer that lie in the world as they were made, as roads and fences do.
class SceneryTree
{
public:
    // Best where neighbours in the list are neighbours in the world.
    explicit SceneryTree(const std::vector<const btCollisionObject*>& meshes);

    // The mesh with the nearest face before the ray's end; none for a miss.
    const btCollisionObject* Cast(TreeRay& ray, const IsWanted& isWanted) const;

private:
    struct Mesh
    {
        const btCollisionObject* object;
        const TriangleTree* triangles;
    };

    void Search(const Fork& fork, TreeRay& ray, const IsWanted& isWanted,
                const btCollisionObject*& nearest) const;

    std::vector<Mesh> m_Meshes;
    std::vector<Fork> m_Forks;    // at least the root, which is last
};

// All that rays may hit.
struct RayTargets
{
    std::map<int, SceneryTree> scenery;        // by layer
    std::vector<btCollisionObject*> others;    // karts and things: few
};

class NearestHit : public btCollisionWorld::ClosestRayResultCallback
{
public:
    NearestHit(const RayTargets& targets, const btVector3& from, const btVector3& to,
               uint32_t layers, const IsWanted& isWanted);

    Collider* m_Collider = nullptr;    // none for a miss

    btScalar addSingleResult(btCollisionWorld::LocalRayResult& result, bool isInWorld) override;

private:
    bool Passes(const btBroadphaseProxy& box) const;    // before the nearest hit so far
    void Test(btCollisionObject& object);
    void Take(const btCollisionObject& object, const TreeRay& ray);

    bool IsSought(const Collider& collider) const;

    uint32_t m_Layers;
    const IsWanted& m_IsWanted;
    Lanes m_SharePerMetre{};    // along each axis
};
}    // namespace engine
