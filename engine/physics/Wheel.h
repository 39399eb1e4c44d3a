// Supports the body above it and keeps it from sliding sideways. Wheels neither drive nor steer:
// the kart is moved by impulses and turned by setting its rotation.
//
// The hub is at the wheel's object, plus `centre`. All fields can be changed at any time, but
// `mass`, `spring`, `damper`, `targetPosition` and `forceAppPointDistance` have no effect, as hard
// stops support the body: see WheelSupport.
#pragma once

#include "engine/object/SceneObject.h"

namespace engine
{
// Tyre grip by slip speed in m/s, as a multiple of the average load per wheel. It rises to the
// extremum, falls to the asymptote and stays there.
struct FrictionCurve
{
    RECORD(FrictionCurve)

    float extremumSlip = 1;
    float extremumValue = 0.02f;
    float asymptoteSlip = 2;
    float asymptoteValue = 0.01f;
    float stiffness = 200;    // multiplies extremumValue and asymptoteValue

    float At(float slip) const;
};

class Wheel : public Component
{
    COMPONENT(Wheel, Component)

public:
    ~Wheel() override;

    float radius = 0.26f;
    float mass = 20;
    glm::vec3 centre{0};
    // Counts as grounded up to this many metres above the ground.
    float suspensionDistance = 0.1f;
    float spring = 45000;
    float damper = 3000;
    float targetPosition = 0.5f;
    float forceAppPointDistance = -0.1f;
    float brakeTorque = 0;    // resists rolling, up to the forward grip
    FrictionCurve forwardFriction;
    FrictionCurve sidewaysFriction;

    bool IsGrounded() const { return m_IsGrounded; }

protected:
    void OnEnable() override;
    void OnDisable() override;

private:
    friend class Physics;

    bool m_IsGrounded = false;
};
}    // namespace engine
