// Keeps Bullet's world in sync with the scene: all enabled bodies and colliders, at their current
// transforms.
#pragma once

#include "engine/physics/bullet/BoxOnTriangle.h"
#include "engine/physics/bullet/Bullet.h"
#include "engine/physics/bullet/ContactRules.h"
#include "engine/physics/bullet/Rays.h"

namespace engine
{
class Solids
{
public:
    Solids();
    ~Solids();

    void Add(Collider& collider);
    void Remove(Collider& collider);
    void Add(RigidBody& body);
    void Remove(RigidBody& body);

    // Updates everything that has moved or changed since the last call.
    void Refresh();
    void RefreshForStep();    // like Refresh, and counts how long scenery has been at rest
    // For searches between two steps: updates all bodies, and the colliders on these layers. Skips
    // scenery that has been at rest for a second, as a track has hundreds of pieces.
    void RefreshForSearch(uint32_t layers);
    // Moves the scene objects to their simulated positions.
    void MoveObjects();
    // Clears the contacts of bodies with several colliders. Call this after changing which layers
    // or pairs of colliders may collide.
    void ClearContacts();

    btDiscreteDynamicsWorld& World() { return m_World; }
    const RayTargets& Targets();
    const std::vector<RigidBody*>& Bodies() const { return m_Bodies; }
    const std::vector<Collider*>& Colliders() const { return m_Colliders; }

    static RigidBody::State& StateOf(const RigidBody& body) { return *body.m_State; }
    static const Collider::State& StateOf(const Collider& collider) { return *collider.m_State; }

private:
    void Refresh(const std::vector<Collider*>& colliders, uint32_t layers);
    void Refresh(RigidBody& body);
    void Refresh(Collider& collider);
    void Detach(Collider& collider);
    void AddToWorld(Collider& collider);
    void JoinShapes(RigidBody& body);
    void SetMass(RigidBody& body);

    btDefaultCollisionConfiguration m_Configuration;
    Dispatcher m_Dispatcher{&m_Configuration};
    BoxOnTriangle::Factory m_BoxOnTriangle{m_Dispatcher, m_Configuration};
    btDbvtBroadphase m_Broadphase;
    PairFilter m_PairFilter;
    btSequentialImpulseConstraintSolver m_Solver;
    btDiscreteDynamicsWorld m_World{&m_Dispatcher, &m_Broadphase, &m_Solver, &m_Configuration};

    std::vector<RigidBody*> m_Bodies;
    std::vector<Collider*> m_Colliders;
    std::vector<Collider*> m_ActiveColliders;    // all except scenery at rest
    std::vector<RigidBody*> m_ReshapedBodies;    // bodies whose compound shape must be rebuilt
    // Null after solids were added or removed, or scenery moved.
    std::optional<RayTargets> m_Targets;
    int m_BodyChangeCount = 1;    // incremented whenever colliders must look for their body again
};
}    // namespace engine
