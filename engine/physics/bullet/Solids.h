// Keeps Bullet's world like the scene: each body and collider that runs stands there as it is now.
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

    // Takes over whatever was moved or changed since the last call.
    void Refresh();
    void RefreshForStep();    // and notes what has stood still
    // The same between two steps, for all bodies and the colliders of these layers. Scenery that
    // has stood still for a second waits for the next step: a track has hundreds of pieces.
    void RefreshForSearch(uint32_t layers);
    // Puts the objects where the simulation has moved their bodies.
    void MoveObjects();
    // Forgets what the parts of bodies touch, after pairs or layers were switched.
    void LetGo();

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
    void TakeOut(Collider& collider);
    void PutIn(Collider& collider);
    void JoinShapes(RigidBody& body);
    void SetMass(RigidBody& body);

    btDefaultCollisionConfiguration m_Configuration;
    Dispatcher m_Dispatcher{&m_Configuration};
    BoxOnTriangle::Maker m_BoxOnTriangle{m_Dispatcher, m_Configuration};
    btDbvtBroadphase m_Broadphase;
    PairFilter m_PairFilter;
    btSequentialImpulseConstraintSolver m_Solver;
    btDiscreteDynamicsWorld m_World{&m_Dispatcher, &m_Broadphase, &m_Solver, &m_Configuration};

    std::vector<RigidBody*> m_Bodies;
    std::vector<Collider*> m_Colliders;
    std::vector<Collider*> m_Restless;      // all but the scenery that stands still
    std::vector<RigidBody*> m_Reshaped;     // their shapes must be joined anew
    std::optional<RayTargets> m_Targets;    // none after anything came, went or left its place
    int m_BodyChanges = 1;                  // colliders look for their body again when it grows
};
}    // namespace engine
