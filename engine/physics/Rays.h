// Finds the nearest hit of a ray. A race casts thousands each second, and Bullet's own search
// takes a long slanted ray for one that may meet any triangle of a mesh: this one cuts the ray to
// what lies inside each mesh's box, and passes over what lies behind the nearest hit so far.
#pragma once

#include "engine/physics/Bullet.h"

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
    // Of the ray's length.
    struct Stretch
    {
        float from;
        float to;
    };

    Stretch Inside(const btDbvtVolume& box) const;    // a miss ends before it begins
    void Search(const btDbvtNode& node);
    void Test(btCollisionObject& object, Stretch inside);
    void TestMesh(const btCollisionObject& object, btBvhTriangleMeshShape& mesh, Stretch inside);

    const IsWanted& m_IsWanted;
    btVector3 m_SharePerMetre;    // along each axis
    btDbvtVolume m_Around;        // the whole ray; most boxes miss even this
};
}    // namespace engine
