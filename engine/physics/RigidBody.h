// Lets forces move an object. To read or change the body's position, use the object's transform.
//
// Scenes and templates can set the public fields, and code can change them at any time.
#pragma once

#include "engine/object/SceneObject.h"

namespace engine
{
// Has no effect, as the whole simulation uses smaller steps whenever a body is fast.
DESCRIBED_ENUM(CollisionMode, Discrete, Continuous, ContinuousDynamic)

class RigidBody : public Component
{
    COMPONENT(RigidBody, Component)

public:
    RigidBody();
    ~RigidBody() override;

    float mass = 1;
    float drag = 0;    // fraction of the speed lost per second; a very high value stops the body
    float angularDrag = 0.05f;
    float maxAngularVelocity = 90;    // radians per second
    glm::vec3 centreOfMass{0};        // in the object's space
    // Moments of inertia about the object's axes. If zero, computed from the mass and colliders.
    glm::vec3 inertia{0};
    bool useGravity = true;
    // For karts: fences and other karts push the body sideways, at the height of its centre of
    // mass, so that they don't roll or lift it.
    bool keepsLevel = false;
    bool keepsHeight = false;    // physics doesn't move it along the world's y axis
    CollisionMode collisionMode = CollisionMode::Discrete;

    // A kinematic body only moves with its object. It still pushes others and enters triggers. Its
    // velocity reads as zero and can't be set.
    bool IsKinematic() const { return kinematic; }
    void SetKinematic(bool isKinematic);

    // True if the body is kinematic, or if its object is below another body's object.
    bool FollowsObject() const;

    // In metres and radians per second, in world space. A body that follows its object ignores new
    // velocities.
    const glm::vec3& Velocity() const { return m_Velocity; }
    void SetVelocity(const glm::vec3& velocity);
    const glm::vec3& AngularVelocity() const { return m_AngularVelocity; }
    void SetAngularVelocity(const glm::vec3& velocity);

    // Forces, impulses and torques are applied in the next simulation step. Until then the velocity
    // stays the same.
    void AddForce(const glm::vec3& newtons);    // applied over one physics step
    void AddImpulse(const glm::vec3& newtonSeconds);
    void AddTorque(const glm::vec3& newtonMetres);    // applied over one physics step

protected:
    void OnEnable() override;
    void OnDisable() override;

private:
    friend class Physics;
    friend class Solids;
    struct State;

    bool kinematic = false;    // without m_, as scenes and templates use this name
    glm::vec3 m_Velocity{0};
    glm::vec3 m_AngularVelocity{0};
    glm::vec3 m_Impulse{0};    // queued for the next step
    glm::vec3 m_AngularImpulse{0};
    std::unique_ptr<State> m_State;
};
}    // namespace engine
