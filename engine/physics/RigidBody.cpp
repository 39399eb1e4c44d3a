/*
 * Holds a body's velocity and queued impulses, which other physics code reads and applies.
 * OnEnable registers the body with Solids; OnDisable removes it and clears its motion. The methods
 * that set velocities or queue impulses ask FollowsObject first, so a body that is carried by its
 * object gains no motion from them.
 */
#include "engine/physics/RigidBody.h"

#include "engine/object/World.h"
#include "engine/physics/Physics.h"
#include "engine/physics/bullet/Solids.h"

namespace engine
{
DESCRIBE(RigidBody, mass, drag, angularDrag, maxAngularVelocity, centreOfMass, inertia, useGravity,
         keepsLevel, keepsHeight, collisionMode, kinematic)

RigidBody::RigidBody() : m_State(std::make_unique<State>()) {}

RigidBody::~RigidBody()
{
    // Removes the body from the physics world even if a derived class overrides OnDisable.
    RigidBody::OnDisable();
}

void RigidBody::OnEnable()
{
    Object().EnableInterpolation();
    Physics::Get().m_Solids->Add(*this);
}

void RigidBody::OnDisable()
{
    // Physics may no longer exist, or the body may have no Bullet object, for instance when the
    // destructor calls this on a body that was never enabled.
    Physics* const physics = Physics::Find();
    if (!physics || !m_State->bullet.object)
        return;
    physics->m_Solids->Remove(*this);
    m_Velocity = m_AngularVelocity = m_Impulse = m_AngularImpulse = glm::vec3(0);
}

void RigidBody::SetKinematic(bool isKinematic)
{
    // Drops queued impulses too, so that none acts once the body is released again.
    if (isKinematic)
        m_Velocity = m_AngularVelocity = m_Impulse = m_AngularImpulse = glm::vec3(0);
    kinematic = isKinematic;
}

bool RigidBody::FollowsObject() const
{
    // Starts at the parent, as a search from the object itself would find this body.
    const SceneObject* const parent = Object().Parent();
    return kinematic || (parent && parent->GetAtOrAbove<RigidBody>());
}

void RigidBody::SetVelocity(const glm::vec3& velocity)
{
    if (!FollowsObject())
        m_Velocity = velocity;
}

void RigidBody::SetAngularVelocity(const glm::vec3& velocity)
{
    if (!FollowsObject())
        m_AngularVelocity = velocity;
}

void RigidBody::AddImpulse(const glm::vec3& newtonSeconds)
{
    if (!FollowsObject())
        m_Impulse += newtonSeconds;
}

void RigidBody::AddForce(const glm::vec3& newtons)
{
    // With a step of 0.02 s, 100 N queue an impulse of 2 Ns.
    AddImpulse(newtons * World::Get().Time().PhysicsStep());
}

void RigidBody::AddTorque(const glm::vec3& newtonMetres)
{
    if (!FollowsObject())
        m_AngularImpulse += newtonMetres * World::Get().Time().PhysicsStep();
}
}    // namespace engine
