/*
 * Finds the nearest wanted collider along a ray, all within the constructor. It descends the box
 * trees of Bullet's broadphase and tests the objects in the leaves. Each accepted hit lowers
 * m_closestHitFraction, which rules out boxes further away.
 */
#include "engine/physics/Rays.h"

#include "engine/physics/Forms.h"

namespace engine
{
namespace
{
constexpr float BoxSlack = 0.05f;    // metres, for what rounding does to a ray of many kilometres
}    // namespace

NearestHit::NearestHit(const btDbvtBroadphase& all, const btVector3& from, const btVector3& to,
                       const IsWanted& isWanted)
    : ClosestRayResultCallback(from, to), m_IsWanted(isWanted)
{
    const btVector3 way = to - from;
    // A NaN in either end makes this length NaN, too; such a ray hits nothing.
    if (std::isnan(way.length2()))
        return;
    // Turns metres along an axis into shares of the ray: if it covers 200 m along x, a box side 50
    // m ahead is at 0.25.
    m_SharePerMetre = Inverse(ToLanes(way));
    for (const btDbvt& tree : all.m_sets)
        if (tree.m_root && Passes(tree.m_root->volume))
            Search(*tree.m_root);
}

inline bool NearestHit::Passes(const btDbvtVolume& box) const
{
    const Lanes from = ToLanes(m_rayFromWorld);
    const Lanes a = (ToLanes(box.Mins()) - BoxSlack - from) * m_SharePerMetre;
    const Lanes b = (ToLanes(box.Maxs()) + BoxSlack - from) * m_SharePerMetre;
    const Lanes enters = Higher(Lower(a, b), InAllLanes(0));
    // The limit is the nearest hit so far, so boxes that begin behind it fail.
    const Lanes leaves = Lower(Higher(a, b), InAllLanes(m_closestHitFraction));
    // No axis may be left before the last one is entered.
    const Lanes lastEntry = Higher(Higher(enters, NextAxes(enters)), NextAxes(NextAxes(enters)));
    // Entering x at 0.2 and z at 0.4 but leaving x at 0.3 is a miss, as 0.4 > 0.3. The mask drops
    // the fourth lane, which is no axis.
    return (BitsOf(lastEntry > leaves) & 0b111) == 0;
}

void NearestHit::Search(const btDbvtNode& node)
{
    if (node.isleaf())
    {
        const auto& proxy = *static_cast<const btBroadphaseProxy*>(node.data);
        return Test(*static_cast<btCollisionObject*>(proxy.m_clientObject));
    }
    if (Passes(node.childs[1]->volume))
        Search(*node.childs[1]);
    // Checked only after the other child's search, as a hit there may rule this one out.
    if (Passes(node.childs[0]->volume))
        Search(*node.childs[0]);
}

void NearestHit::Test(btCollisionObject& object)
{
    const BulletObject& solid = BulletObject::Of(object);
    // An object without colliders is skipped here, too, so addSingleResult can rely on the first
    // one.
    if (solid.isVolume || std::ranges::none_of(solid.colliders, [&](const Collider* collider)
                                               { return m_IsWanted(*collider); }))
        return;
    btCollisionShape& shape = *object.getCollisionShape();
    if (shape.getShapeType() == TRIANGLE_MESH_SHAPE_PROXYTYPE)
        return TestMesh(object, TreeOfMesh(shape));
    const btMatrix3x3& unturned = btMatrix3x3::getIdentity();
    btCollisionWorld::rayTestSingle(btTransform(unturned, m_rayFromWorld),
                                    btTransform(unturned, m_rayToWorld), &object, &shape,
                                    object.getWorldTransform(), *this);
}

void NearestHit::TestMesh(const btCollisionObject& object, const TriangleTree& mesh)
{
    const btTransform toMesh = object.getWorldTransform().inverse();
    if (const auto hit =
            mesh.Cast(toMesh * m_rayFromWorld, toMesh * m_rayToWorld, m_closestHitFraction))
    {
        // Moving the ray into the mesh's space keeps shares of its length, so only the normal has
        // to be turned back.
        btCollisionWorld::LocalRayResult result(
            &object, nullptr, object.getWorldTransform().getBasis() * hit->normal, hit->share);
        addSingleResult(result, true);
    }
}

btScalar NearestHit::addSingleResult(btCollisionWorld::LocalRayResult& result, bool isInWorld)
{
    const BulletObject& solid = BulletObject::Of(*result.m_collisionObject);
    const bool isOfSeveral = solid.colliders.size() > 1 && result.m_localShapeInfo;
    // For a compound shape Bullet passes the child's index as the triangle index: child 2 is
    // colliders[2].
    Collider* const hit =
        solid.colliders[isOfSeveral ? result.m_localShapeInfo->m_triangleIndex : 0];
    // Returning the old fraction leaves the ray at its length, so an unwanted part doesn't hide
    // what is behind it.
    if (isOfSeveral && !m_IsWanted(*hit))
        return m_closestHitFraction;
    m_Collider = hit;
    return ClosestRayResultCallback::addSingleResult(result, isInWorld);
}
}    // namespace engine
