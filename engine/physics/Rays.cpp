#include "engine/physics/Rays.h"

#include <BulletCollision/NarrowPhaseCollision/btRaycastCallback.h>

namespace engine
{
namespace
{
constexpr float BoxSlack = 0.05f;    // metres, for what rounding does to a ray of many kilometres

// Hands the hits on a mesh's triangles on, as Bullet's own search does.
class TriangleHits : public btTriangleRaycastCallback
{
public:
    TriangleHits(const btVector3& from, const btVector3& to, const btCollisionObject& object,
                 NearestHit& nearest)
        : btTriangleRaycastCallback(from, to), m_Object(object), m_Nearest(nearest)
    {
        m_hitFraction = nearest.m_closestHitFraction;
    }

    btScalar reportHit(const btVector3& normal, btScalar share, int part, int triangle) override
    {
        btCollisionWorld::LocalShapeInfo where{part, triangle};
        btCollisionWorld::LocalRayResult hit(
            &m_Object, &where, m_Object.getWorldTransform().getBasis() * normal, share);
        return m_Nearest.addSingleResult(hit, true);
    }

private:
    const btCollisionObject& m_Object;
    NearestHit& m_Nearest;
};
}    // namespace

NearestHit::NearestHit(const btDbvtBroadphase& all, const btVector3& from, const btVector3& to,
                       const IsWanted& isWanted)
    : ClosestRayResultCallback(from, to), m_IsWanted(isWanted)
{
    const btVector3 way = to - from;
    for (int axis = 0; axis < 3; ++axis)
        m_SharePerMetre[axis] = way[axis] == 0 ? BT_LARGE_FLOAT : 1 / way[axis];
    const btVector3 ends[] = {from, to};
    m_Around = btDbvtVolume::FromPoints(ends, 2);
    m_Around.Expand({BoxSlack, BoxSlack, BoxSlack});
    for (const btDbvt& tree : all.m_sets)
        if (tree.m_root)
            Search(*tree.m_root);
}

NearestHit::Stretch NearestHit::Inside(const btDbvtVolume& box) const
{
    Stretch inside{0, m_closestHitFraction};
    for (int axis = 0; axis < 3; ++axis)
    {
        const float a =
            (box.Mins()[axis] - BoxSlack - m_rayFromWorld[axis]) * m_SharePerMetre[axis];
        const float b =
            (box.Maxs()[axis] + BoxSlack - m_rayFromWorld[axis]) * m_SharePerMetre[axis];
        inside.from = std::max(inside.from, std::min(a, b));
        inside.to = std::min(inside.to, std::max(a, b));
    }
    return inside;
}

void NearestHit::Search(const btDbvtNode& node)
{
    const Stretch inside = Inside(node.volume);
    if (inside.to < inside.from)
        return;
    if (node.isleaf())
    {
        const auto& proxy = *static_cast<const btBroadphaseProxy*>(node.data);
        return Test(*static_cast<btCollisionObject*>(proxy.m_clientObject), inside);
    }
    for (const btDbvtNode* child : {node.childs[1], node.childs[0]})
        if (Intersect(child->volume, m_Around))
            Search(*child);
}

void NearestHit::Test(btCollisionObject& object, Stretch inside)
{
    const BulletObject& solid = BulletObject::Of(object);
    if (solid.isVolume || std::ranges::none_of(solid.colliders, [&](const Collider* collider)
                                               { return m_IsWanted(*collider); }))
        return;
    btCollisionShape& shape = *object.getCollisionShape();
    if (shape.getShapeType() == TRIANGLE_MESH_SHAPE_PROXYTYPE)
        return TestMesh(object, static_cast<btBvhTriangleMeshShape&>(shape), inside);
    const btMatrix3x3& unturned = btMatrix3x3::getIdentity();
    btCollisionWorld::rayTestSingle(btTransform(unturned, m_rayFromWorld),
                                    btTransform(unturned, m_rayToWorld), &object, &shape,
                                    object.getWorldTransform(), *this);
}

// The cut ray only chooses the triangles; they are tested against the whole one.
void NearestHit::TestMesh(const btCollisionObject& object, btBvhTriangleMeshShape& mesh,
                          Stretch inside)
{
    const btTransform toMesh = object.getWorldTransform().inverse();
    const btVector3 from = toMesh * m_rayFromWorld;
    const btVector3 to = toMesh * m_rayToWorld;
    TriangleHits hits(from, to, object, *this);
    mesh.performRaycast(&hits, from.lerp(to, inside.from), from.lerp(to, inside.to));
}

btScalar NearestHit::addSingleResult(btCollisionWorld::LocalRayResult& result, bool isInWorld)
{
    const BulletObject& solid = BulletObject::Of(*result.m_collisionObject);
    const bool isOfSeveral = solid.colliders.size() > 1 && result.m_localShapeInfo;
    Collider* const hit =
        solid.colliders[isOfSeveral ? result.m_localShapeInfo->m_triangleIndex : 0];
    if (isOfSeveral && !m_IsWanted(*hit))
        return m_closestHitFraction;
    m_Collider = hit;
    return ClosestRayResultCallback::addSingleResult(result, isInWorld);
}
}    // namespace engine
