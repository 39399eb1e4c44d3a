// Finds the nearest hit of a ray. A race casts thousands each second, and Bullet's own search
// takes a long slanted ray for one that may meet any triangle of a mesh: this one has a tree of its
// own for each mesh, and passes over what lies behind the nearest hit so far.
#pragma once

#include "engine/physics/Bullet.h"
#include "engine/physics/TriangleTree.h"

namespace engine
{
class NearestHit : public btCollisionWorld::ClosestRayResultCallback
{
public:
    using IsWanted = std::function<bool(const Collider&)>;

    // Searches the solid colliders that are wanted.
    NearestHit(const btDbvtBroadphase& all, const btVector3& from, const btVector3& to,
               const IsWanted& isWanted);

    Collider* m_Collider = nullptr;    // none for a miss

    btScalar addSingleResult(btCollisionWorld::LocalRayResult& result, bool isInWorld) override;

private:
    bool Passes(const btDbvtVolume& box) const;    // before the nearest hit so far
    void Search(const btDbvtNode& node);
    void Test(btCollisionObject& object);
    void TestMesh(const btCollisionObject& object, const TriangleTree& mesh);

    const IsWanted& m_IsWanted;
    Lanes m_SharePerMetre{};    // along each axis
};
}    // namespace engine
