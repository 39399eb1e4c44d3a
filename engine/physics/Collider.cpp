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
    BulletShape own;
    const BulletShape* form = &own;
    btTransform pose(ToBullet(Object().Rotation()), ToBullet(Object().Position()));
    if (IsRunning())
    {
        Physics::Get().m_Solids->Refresh();
        form = &m_State->form;
        if (!m_State->ownObject && m_State->body)
            pose = Solids::StateOf(*m_State->body).bullet.object->getWorldTransform();
    }
    else
        own = MakeShape(glm::scale(glm::mat4(1), Object().WorldScale()));
    if (!form->shape)
        return {Object().Position(), Object().Position()};
    pose = pose * form->localPose;
    btVector3 low, high;
    form->shape->getAabb(pose, low, high);
    if (form->shape->isConvex())    // computes exact bounds, because getAabb adds a margin
        for (int axis = 0; axis < 3; ++axis)
        {
            const auto& shape = static_cast<const btConvexShape&>(*form->shape);
            const btVector3 outward = pose.getBasis().getRow(axis);
            low[axis] = (pose * shape.localGetSupportingVertex(-outward))[axis];
            high[axis] = (pose * shape.localGetSupportingVertex(outward))[axis];
        }
    return {FromBullet(low), FromBullet(high)};
}
}    // namespace engine
