/*
 * Answers a ray query in two stages: first against static meshes, kept per layer in trees of
 * bounding boxes, then against the few remaining objects one by one. Constructing a NearestHit
 * runs the whole search, and the result is read from it afterwards. A hit found in one stage
 * shortens the ray for what follows, so farther boxes and triangles are rejected early.
 * Solids::Targets supplies the objects, and their broadphase boxes must be up to date.
 */
#include "engine/physics/bullet/Rays.h"

#include "engine/physics/bullet/Shapes.h"

#include <bit>

namespace engine
{
namespace
{
constexpr float BoxSlack = 0.05f;    // metres, for rounding errors in rays of many kilometres
}    // namespace

// --- scenery ---

SceneryTree::SceneryTree(const std::vector<const btCollisionObject*>& meshes)
{
    // A child of 0 or more is an index into m_Nodes, a negative one the complement of an index
    // into m_Meshes: -1 is mesh 0, -6 is mesh 5. The list needs at least one mesh, as Cast starts
    // at the last node.
    struct Branch
    {
        btVector3 low, high;
        int child;
    };
    const btVector3 slack(BoxSlack, BoxSlack, BoxSlack);
    std::vector<Branch> branches;
    for (const btCollisionObject* mesh : meshes)
    {
        const btBroadphaseProxy& box = *mesh->getBroadphaseHandle();
        branches.push_back({box.m_aabbMin - slack, box.m_aabbMax + slack, ~int(m_Meshes.size())});
        m_Meshes.push_back({mesh, &TreeOfMesh(*mesh->getCollisionShape())});
    }
    // Each round builds one level: 20 meshes give nodes 0 to 2, then node 3 as the root. A single
    // mesh still gets a node, because the loop checks its condition last.
    do    // joins up to eight branches at a time, until only the root is left
    {
        std::vector<Branch> joined;
        for (size_t i = 0; i < branches.size(); ++i)
        {
            const Branch& branch = branches[i];
            if (i % TreeNode::MaxBoxes == 0)
            {
                joined.push_back({branch.low, branch.high, int(m_Nodes.size())});
                m_Nodes.emplace_back();
            }
            joined.back().low.setMin(branch.low);
            joined.back().high.setMax(branch.high);
            m_Nodes.back().Add(branch.low, branch.high, branch.child);
        }
        branches = std::move(joined);
    } while (branches.size() > 1);
}

const btCollisionObject* SceneryTree::Cast(TreeRay& ray, const IsWanted& isWanted) const
{
    const btCollisionObject* nearest = nullptr;
    Search(m_Nodes.back(), ray, isWanted, nearest);
    return nearest;
}

void SceneryTree::Search(const TreeNode& treeNode, TreeRay& ray, const IsWanted& isWanted,
                         const btCollisionObject*& nearest) const
{
    // Each set bit is a box on the ray, and the step clears the lowest one: 0b0110 visits entries
    // 1 and 2.
    for (unsigned passed = treeNode.BoxesHit(ray); passed != 0; passed &= passed - 1)
    {
        const int next = treeNode.next[std::countr_zero(passed)];
        if (next >= 0)
        {
            Search(m_Nodes[next], ray, isWanted, nearest);
            continue;
        }
        const Mesh& mesh = m_Meshes[~next];
        // isWanted comes first, as a hit on an unwanted mesh would shorten the ray and hide wanted
        // ones behind it.
        if (isWanted(*BulletObject::Of(*mesh.object).colliders.front()) &&
            mesh.triangles->Cast(ray))
            nearest = mesh.object;
    }
}

// --- everything ---

NearestHit::NearestHit(const RayTargets& targets, const btVector3& from, const btVector3& to,
                       uint32_t layers, const IsWanted& isWanted)
    : ClosestRayResultCallback(from, to), m_Layers(layers), m_IsWanted(isWanted)
{
    const btVector3 direction = to - from;
    if (std::isnan(direction.length2()))
        return;
    TreeRay ray(from, to, m_closestHitFraction);
    const btCollisionObject* nearest = nullptr;
    for (const auto& [layer, scenery] : targets.scenery)
        if (layers >> layer & 1)
            if (const btCollisionObject* mesh = scenery.Cast(ray, isWanted))
                nearest = mesh;
    if (nearest)
        AddHit(*nearest, ray);
    m_RayFractionPerMetre = Inverse(ToLanes(direction));
    for (btCollisionObject* object : targets.others)
        if (HitsBox(*object->getBroadphaseHandle()))
            Test(*object);
}

inline bool NearestHit::HitsBox(const btBroadphaseProxy& box) const
{
    // For a ray of 10 m along x and a box from 4 to 6 m, the x slab spans the fractions 0.395 to
    // 0.605, slack included. If a hit at 0.3 is known, leaves is cut to 0.3 and the box is
    // rejected.
    const Lanes from = ToLanes(m_rayFromWorld);
    const Lanes a = (ToLanes(box.m_aabbMin) - BoxSlack - from) * m_RayFractionPerMetre;
    const Lanes b = (ToLanes(box.m_aabbMax) + BoxSlack - from) * m_RayFractionPerMetre;
    const Lanes enters = Max(Min(a, b), InAllLanes(0));
    const Lanes leaves = Min(Max(a, b), InAllLanes(m_closestHitFraction));
    // The ray must enter all slabs before it leaves one of them.
    const Lanes lastEntry = Max(Max(enters, RotateAxes(enters)), RotateAxes(RotateAxes(enters)));
    return (BitsOf(lastEntry > leaves) & 0b111) == 0;
}

bool NearestHit::IsWantedHit(const Collider& collider) const
{
    return m_Layers >> collider.Object().Layer() & 1 && m_IsWanted(collider);
}

void NearestHit::Test(btCollisionObject& object)
{
    // Also skips a body without colliders, so addSingleResult can rely on colliders[0].
    if (std::ranges::none_of(BulletObject::Of(object).colliders,
                             [&](const Collider* collider) { return IsWantedHit(*collider); }))
        return;
    btCollisionShape& shape = *object.getCollisionShape();
    if (shape.getShapeType() == TRIANGLE_MESH_SHAPE_PROXYTYPE)
    {
        // The pose has no scale, so a fraction found in mesh space is also valid in the world.
        // Only the normal must be rotated back, which AddHit does.
        const btTransform toMesh = object.getWorldTransform().inverse();
        TreeRay ray(toMesh * m_rayFromWorld, toMesh * m_rayToWorld, m_closestHitFraction);
        if (TreeOfMesh(shape).Cast(ray))
            AddHit(object, ray);
        return;
    }
    const btMatrix3x3& noRotation = btMatrix3x3::getIdentity();
    btCollisionWorld::rayTestSingle(btTransform(noRotation, m_rayFromWorld),
                                    btTransform(noRotation, m_rayToWorld), &object, &shape,
                                    object.getWorldTransform(), *this);
}

void NearestHit::AddHit(const btCollisionObject& object, const TreeRay& ray)
{
    btCollisionWorld::LocalRayResult result(
        &object, nullptr, object.getWorldTransform().getBasis() * ray.Normal(), ray.fraction);
    addSingleResult(result, true);
}

btScalar NearestHit::addSingleResult(btCollisionWorld::LocalRayResult& result, bool isNormalInWorld)
{
    const BulletObject& solid = BulletObject::Of(*result.m_collisionObject);
    const bool hasSeveralColliders = solid.colliders.size() > 1 && result.m_localShapeInfo;
    // Bullet reports a convex child of a compound by its index, which matches the list because
    // JoinShapes adds the children in that order.
    Collider* const hit =
        solid.colliders[hasSeveralColliders ? result.m_localShapeInfo->m_triangleIndex : 0];
    // Test only knew that at least one collider was wanted. Returning the old fraction drops this
    // hit without shortening the ray.
    if (hasSeveralColliders && !IsWantedHit(*hit))
        return m_closestHitFraction;
    m_Collider = hit;
    return ClosestRayResultCallback::addSingleResult(result, isNormalInWorld);
}
}    // namespace engine
