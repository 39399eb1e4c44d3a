// Lets an object move by forces. Its place is the object's own: read and write it there, at any
// time.
//
// Values with plain names are those that scenes and templates set; change them at any time.
#pragma once

#include "engine/object/SceneObject.h"

namespace engine
{
// Fast bodies are always caught by what they hit; the mode is only kept for whoever asks.
DESCRIBED_ENUM(CollisionMode, Discrete, Continuous, ContinuousDynamic)

class RigidBody : public Component
{
    COMPONENT(RigidBody, Component)

public:
    RigidBody();
    ~RigidBody() override;

    float mass = 1;
    float drag = 0;    // share of the speed lost in a second; 1 / step and more stops the body
    float angularDrag = 0.05f;
    float maxAngularVelocity = 90;    // radians a second
    glm::vec3 centreOfMass{0};        // in the object's space
    glm::vec3 inertia{0};    // about the object's axes; zero works it out from mass and colliders
    bool useGravity = true;
    // A kart: fences and other such bodies push it only in its own plane, at the height of its
    // centre of mass, so that no hit rolls or lifts it.
    bool keepsLevel = false;
    bool keepsHeight = false;    // nothing moves it along the world's y axis
    CollisionMode collisionMode = CollisionMode::Discrete;

    // A kinematic body goes only where its object is put. It still pushes others and enters
    // volumes. Its velocity reads as zero and can't be written.
    bool IsKinematic() const { return kinematic; }
    void SetKinematic(bool isKinematic);

    // Kinematic, or hung under another body: it follows that until it is detached.
    bool IsDriven() const;

    // Velocity writes act at once: metres and radians a second, in the world's axes.
    const glm::vec3& Velocity() const { return m_Velocity; }
    void SetVelocity(const glm::vec3& velocity);
    const glm::vec3& AngularVelocity() const { return m_AngularVelocity; }
    void SetAngularVelocity(const glm::vec3& velocity);

    // These wait until the world is simulated; until then the velocity reads as before.
    void AddForce(const glm::vec3& newtons);    // over one physics step
    void AddImpulse(const glm::vec3& newtonSeconds);
    void AddTorque(const glm::vec3& newtonMetres);    // over one physics step

protected:
    void OnEnable() override;
    void OnDisable() override;

private:
    friend class Physics;
    friend class Solids;
    struct State;

    bool kinematic = false;    // named as scenes write it
    glm::vec3 m_Velocity{0};
    glm::vec3 m_AngularVelocity{0};
    glm::vec3 m_Impulse{0};    // queued
    glm::vec3 m_AngularImpulse{0};
    std::unique_ptr<State> m_State;
};
}    // namespace engine
