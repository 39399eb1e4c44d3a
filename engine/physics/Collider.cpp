/*
 * Registers colliders with the physics world while they are enabled, and computes their bounds.
 * Solids looks after the registered ones, whose Bullet shape is kept in m_State.
 */
#include "engine/physics/Collider.h"

#include "engine/physics/Physics.h"
#include "engine/physics/bullet/Solids.h"

namespace engine
{
DESCRIBE(Collider, trigger, touchOnly, material)

Collider::Collider() : m_State(std::make_unique<State>()) {}

Collider::~Collider()
{
    Collider::OnDisable();    // runs even if a derived class replaces OnDisable
    // Pairs are stored by id, so they would otherwise outlive the collider.
    if (Physics* physics = Physics::Find())
        std::erase_if(physics->m_IgnoredPairs, [id = InstanceId()](const auto& pair)
                      { return pair.first == id || pair.second == id; });
}

void Collider::OnEnable()
{
    Physics::Get().m_Solids->Add(*this);
}

void Collider::OnDisable()
{
    if (Physics* physics = Physics::Find())
        physics->m_Solids->Remove(*this);
}

RigidBody* Collider::AttachedBody() const
{
    return Object().GetAtOrAbove<RigidBody>();
}

Box Collider::Bounds() const
{
    BulletShape temporaryShape;
    const BulletShape* bulletShape = &temporaryShape;
    btTransform pose(ToBullet(Object().Rotation()), ToBullet(Object().Position()));
    if (IsRunning())
    {
        // Brings the shape up to date with changed fields before it is measured.
        Physics::Get().m_Solids->Refresh();
        bulletShape = &m_State->bulletShape;
        // The shape is then part of the body's Bullet object, so its local pose is relative to
        // that object.
        if (!m_State->ownObject && m_State->body)
            pose = Solids::StateOf(*m_State->body).bullet.object->getWorldTransform();
    }
    else
        temporaryShape = MakeShape(glm::scale(glm::mat4(1), Object().WorldScale()));
    if (!bulletShape->shape)
        return {Object().Position(), Object().Position()};
    pose = pose * bulletShape->localPose;
    btVector3 low, high;
    bulletShape->shape->getAabb(pose, low, high);
    if (bulletShape->shape->isConvex())    // computes exact bounds, because getAabb adds a margin
        for (int axis = 0; axis < 3; ++axis)
        {
            const auto& shape = static_cast<const btConvexShape&>(*bulletShape->shape);
            // A row of the rotation is a world axis seen from the shape's space, so the supporting
            // vertex is the farthest point along that axis.
            const btVector3 outward = pose.getBasis().getRow(axis);
            low[axis] = (pose * shape.localGetSupportingVertex(-outward))[axis];
            high[axis] = (pose * shape.localGetSupportingVertex(outward))[axis];
        }
    return {FromBullet(low), FromBullet(high)};
}
}    // namespace engine
