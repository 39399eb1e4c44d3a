// Carries the body above it, and holds it against sliding sideways. Wheels neither drive nor steer:
// the kart is pushed by impulses and turned by writing its rotation.
//
// The hub is the place of the wheel's object (plus `centre`). All values may be changed at any
// time.
#pragma once

#include "engine/object/SceneObject.h"

namespace engine
{
// Grip for the speed at which a tyre slips, in m/s: it rises to the extremum, falls to the
// asymptote and stays there. The grip is a share of the load that the body's wheels carry on
// average.
struct FrictionCurve
{
    RECORD(FrictionCurve)

    float extremumSlip = 1;
    float extremumValue = 0.02f;
    float asymptoteSlip = 2;
    float asymptoteValue = 0.01f;
    float stiffness = 200;    // factor on the values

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
    float suspensionDistance = 0.1f;    // how far the wheel reaches down below its resting place
    float spring = 45000;
    float damper = 3000;
    float targetPosition = 0.5f;
    float forceAppPointDistance = -0.1f;
    float brakeTorque = 0;    // holds the body against rolling, as far as the forward grip goes
    FrictionCurve forwardFriction;
    FrictionCurve sidewaysFriction;

    // Whether it touched ground in the last physics step.
    bool IsGrounded() const { return m_IsGrounded; }

protected:
    void OnEnable() override;
    void OnDisable() override;

private:
    friend class Physics;

    bool m_IsGrounded = false;
};
}    // namespace engine
