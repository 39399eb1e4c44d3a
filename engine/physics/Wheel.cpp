/*
 * Computes tyre grip from slip, and keeps Physics' list of enabled wheels up to date.
 */
#include "engine/physics/Wheel.h"

#include "engine/physics/Physics.h"

namespace engine
{
DESCRIBE(FrictionCurve, extremumSlip, extremumValue, asymptoteSlip, asymptoteValue, stiffness)
DESCRIBE(Wheel, radius, mass, centre, suspensionDistance, spring, damper, targetPosition,
         forceAppPointDistance, brakeTorque, forwardFriction, sidewaysFriction)

float FrictionCurve::At(float slip) const
{
    // With the defaults, a slip of 0.5 gives 200 * 0.02 * 0.5 = 2, and 1.5, halfway down to the
    // asymptote, gives 200 * 0.015 = 3.
    if (slip < extremumSlip)
        return stiffness * extremumValue * slip / extremumSlip;
    return stiffness *
           Lerp(extremumValue, asymptoteValue, InverseLerp(extremumSlip, asymptoteSlip, slip));
}

Wheel::~Wheel()
{
    Wheel::OnDisable();    // runs even if a derived class replaces OnDisable
}

void Wheel::OnEnable()
{
    Physics::Get().m_Wheels.push_back(this);
}

void Wheel::OnDisable()
{
    // Cleared before looking for Physics, so that a disabled wheel doesn't read as grounded even
    // when Physics is gone.
    m_IsGrounded = false;
    if (Physics* physics = Physics::Find())
        std::erase(physics->m_Wheels, this);
}
}    // namespace engine
