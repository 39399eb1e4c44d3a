#include "engine/physics/bullet/ContactRules.h"

#include "engine/physics/MeshCollider.h"
#include "engine/physics/Physics.h"
#include "engine/physics/bullet/Shapes.h"

#include <BulletCollision/CollisionDispatch/btCompoundCompoundCollisionAlgorithm.h>
#include <BulletCollision/CollisionDispatch/btInternalEdgeUtility.h>
#include <BulletCollision/CollisionShapes/btTriangleShape.h>

namespace engine
{
namespace
{
bool ShouldCollide(const Collider& a, const Collider& b)
{
    const Physics& physics = Physics::Get();
    if ((a.trigger && physics.IsHiddenFromTriggers(b.Object().Layer())) ||
        (b.trigger && physics.IsHiddenFromTriggers(a.Object().Layer())))
        return false;
    return physics.DoLayersCollide(a.Object().Layer(), b.Object().Layer()) &&
           !physics.IsIgnored(a, b);
}

bool ShouldCollide(const BulletObject& a, const BulletObject& b)
{
    if (a.isTriggerVolume && b.isTriggerVolume)
        return false;
    if (!a.isTriggerVolume && !b.isTriggerVolume && !a.IsMovedByForces() && !b.IsMovedByForces())
        return false;
    // A body never collides with bodies below or above it in the tree, such as its own force field.
    if (a.body && b.body &&
        (a.body->Object().IsBelow(b.body->Object()) || b.body->Object().IsBelow(a.body->Object())))
        return false;
    for (const Collider* one : a.colliders)
        for (const Collider* other : b.colliders)
            if (ShouldCollide(*one, *other))
                return true;
    return false;
}

bool ShouldPartsCollide(const btCollisionShape* a, const btCollisionShape* b)
{
    const auto* const one = static_cast<const Collider*>(a->getUserPointer());
    const auto* const other = static_cast<const Collider*>(b->getUserPointer());
    return !one || !other || ShouldCollide(*one, *other);
}

// One side of a contact point.
struct Side
{
    explicit Side(const btCollisionObjectWrapper& touching)
        : wrapper(touching), object(*touching.getCollisionObject())
    {
        // A mesh's triangles are temporary shapes without a user pointer, so follow the parents up
        // to the mesh's own shape.
        const btCollisionObjectWrapper* each = &touching;
        while (!each->getCollisionShape()->getUserPointer())
            each = each->m_parent;
        collider = static_cast<const Collider*>(each->getCollisionShape()->getUserPointer());
        index = each->getCollisionShape()->getUserIndex();
        body = BulletObject::Of(object).body;
    }

    bool IsTriangle() const
    {
        return wrapper.getCollisionShape()->getShapeType() == TRIANGLE_SHAPE_PROXYTYPE;
    }
    bool IsBox() const
    {
        return wrapper.getCollisionShape()->getShapeType() == BOX_SHAPE_PROXYTYPE;
    }
    bool IsSheet() const
    {
        return IsTriangle() && static_cast<const MeshCollider&>(*collider).sheet;
    }
    bool KeepsLevel() const { return body && body->keepsLevel; }
    btVector3 ApplicationPointFor(const btVector3& point) const
    {
        if (!KeepsLevel())
            return point;
        btVector3 local = object.getWorldTransform().invXform(point);
        local.setY(0);
        return object.getWorldTransform() * local;
    }

    const btCollisionObjectWrapper& wrapper;
    const btCollisionObject& object;
    const Collider* collider;
    int index;    // of the collider in its BulletObject
    const RigidBody* body;
};

// Sets a contact point. The normal points from b to a. The position on b is computed from the one
// on a, as Bullet drops points whose two positions aren't opposite each other.
void SetContactPoint(btManifoldPoint& point, const Side& a, const Side& b,
                     const btVector3& pointOnA, const btVector3& normal, float distance)
{
    point.m_normalWorldOnB = normal;
    point.m_distance1 = distance;
    point.m_positionWorldOnA = pointOnA;
    point.m_positionWorldOnB = pointOnA - normal * distance;
    point.m_localPointA = a.object.getWorldTransform().invXform(point.m_positionWorldOnA);
    point.m_localPointB = b.object.getWorldTransform().invXform(point.m_positionWorldOnB);
}

// Makes a contact push straight off the triangle's face, whichever edge was hit.
void PushOffFace(btManifoldPoint& point, const Side& a, const Side& b)
{
    const Side& sheet = a.IsTriangle() ? a : b;
    const Side& hull = a.IsTriangle() ? b : a;
    const auto& triangle = static_cast<const btTriangleShape&>(*sheet.wrapper.getCollisionShape());
    btVector3 face;
    triangle.calcNormal(face);
    const btTransform& sheetTransform = sheet.wrapper.getWorldTransform();
    face = sheetTransform.getBasis() * face;

    const btTransform& pose = hull.wrapper.getWorldTransform();
    const auto& shape = static_cast<const btConvexShape&>(*hull.wrapper.getCollisionShape());
    // Pushes a kart at the point that is deepest in the fence, such as its nose. This turns the
    // kart along the fence, so that it keeps its speed.
    const btVector3 deepestPoint =
        hull.ApplicationPointFor(pose * shape.localGetSupportingVertex(-face * pose.getBasis()));
    const float distance = (deepestPoint - sheetTransform * triangle.m_vertices1[0]).dot(face);
    if (&hull == &a)
        SetContactPoint(point, a, b, deepestPoint, face, distance);
    else
        SetContactPoint(point, a, b, deepestPoint - face * distance, -face, distance);
}

// Makes a contact push at the height of the centre of mass, so that the kart isn't rolled, and
// sideways, so that it isn't lifted. Pushes from the ground or a ceiling keep their direction.
void PushHorizontally(btManifoldPoint& point, const Side& a, const Side& b)
{
    const btTransform& poseA = a.object.getWorldTransform();
    const btTransform& poseB = b.object.getWorldTransform();
    const btVector3 up = (a.KeepsLevel() ? poseA : poseB).getBasis().getColumn(1);
    btVector3 normal = point.m_normalWorldOnB;
    constexpr float MinUprightness = 0.7f;
    if (std::abs(normal.dot(up)) < MinUprightness)
        normal = (normal - up * normal.dot(up)).normalized();
    else if (a.KeepsLevel() && b.KeepsLevel())    // one on top of the other: push them apart
    {
        normal = poseA.getOrigin() - poseB.getOrigin();
        normal -= up * normal.dot(up);
        normal = normal.fuzzyZero() ? poseA.getBasis().getColumn(0) : normal.normalized();
    }
    const btVector3 pointOnA = a.KeepsLevel() ? a.ApplicationPointFor(point.m_positionWorldOnA)
                                              : b.ApplicationPointFor(point.m_positionWorldOnB) +
                                                    normal * point.m_distance1;
    SetContactPoint(point, a, b, pointOnA, normal, point.m_distance1);
}

bool AdjustContact(btManifoldPoint& point, const btCollisionObjectWrapper* wrapperA, int partA,
                   int indexA, const btCollisionObjectWrapper* wrapperB, int partB, int indexB)
{
    const Side a(*wrapperA);
    const Side b(*wrapperB);
    if (a.IsSheet() || b.IsSheet())
        PushOffFace(point, a, b);
    else if (a.KeepsLevel() || b.KeepsLevel())
        PushHorizontally(point, a, b);
    else if (b.IsTriangle() && !a.IsBox())    // BoxOnTriangle's normals are already correct
    {
        const btCollisionShape& mesh = *b.object.getCollisionShape();
        if (mesh.getShapeType() == TRIANGLE_MESH_SHAPE_PROXYTYPE)
            MarkInternalEdges(mesh);
        btAdjustInternalEdgeContacts(point, wrapperB, wrapperA, partB, indexB);
    }

    static const PhysicsMaterial defaultMaterial;
    const PhysicsMaterial& materialA =
        a.collider->material ? *a.collider->material : defaultMaterial;
    const PhysicsMaterial& materialB =
        b.collider->material ? *b.collider->material : defaultMaterial;
    point.m_combinedFriction = materialA.friction * materialB.friction;
    point.m_combinedRestitution = std::max(materialA.bounce, materialB.bounce);
    point.m_index0 = a.index;    // lets Touches find the colliders
    point.m_index1 = b.index;
    return true;
}
}    // namespace

bool Dispatcher::needsCollision(const btCollisionObject* a, const btCollisionObject* b)
{
    return ShouldCollide(BulletObject::Of(*a), BulletObject::Of(*b));
}

bool Dispatcher::needsResponse(const btCollisionObject* a, const btCollisionObject* b)
{
    return a->hasContactResponse() && b->hasContactResponse() && needsCollision(a, b);
}

bool PairFilter::needBroadphaseCollision(btBroadphaseProxy* a, btBroadphaseProxy* b) const
{
    const auto hasBody = [](const btBroadphaseProxy* proxy)
    {
        const auto* const object = static_cast<const btCollisionObject*>(proxy->m_clientObject);
        return BulletObject::Of(*object).body != nullptr;
    };
    return hasBody(a) || hasBody(b);
}

void InstallContactRules()
{
    gContactAddedCallback = &AdjustContact;
    gCompoundChildShapePairCallback = &ShouldPartsCollide;
    gCompoundCompoundChildShapePairCallback = &ShouldPartsCollide;
}
}    // namespace engine
