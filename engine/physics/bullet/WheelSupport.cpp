#include "engine/physics/bullet/WheelSupport.h"

#include "engine/physics/Wheel.h"

namespace engine
{
float WheelSupport::RayLength(const Wheel& wheel, float fallSpeed, float seconds)
{
    return RayStartAboveHub + wheel.radius + wheel.suspensionDistance +
           std::max(fallSpeed, 0.0f) * seconds;
}

bool WheelSupport::IsGrounded(const Wheel& wheel, const RaycastHit& ground)
{
    return ground && ground.distance - RayStartAboveHub <= wheel.radius + wheel.suspensionDistance;
}

void WheelSupport::AddWheel(const Wheel& wheel, const RaycastHit& ground, float seconds)
{
    const btVector3 up = m_Body.getWorldTransform().getBasis().getColumn(1);
    WheelContact contact;
    contact.wheel = &wheel;
    contact.normal = ToBullet(ground.normal);
    // The ground pushes at the height of the centre of mass, so that it can't roll the body.
    contact.arm = ToBullet(ground.point) - m_Body.getCenterOfMassPosition();
    contact.arm -= up * contact.arm.dot(up);

    // How far a sunken wheel rises per step, as a fraction of its depth.
    constexpr float RiseFractionPerStep = 0.2f;
    constexpr float MaxRiseSpeed = 3;
    const float gap = ground.distance - RayStartAboveHub - wheel.radius;
    contact.minSpeed =
        gap > 0 ? -gap / seconds : std::min(-gap * RiseFractionPerStep / seconds, MaxRiseSpeed);
    contact.effectiveMass = EffectiveMass(contact, contact.normal);
    m_WheelContacts.push_back(contact);
}

void WheelSupport::Solve(float seconds)
{
    SolveLoads();
    const float load = AverageLoad();
    const btVector3 right = m_Body.getWorldTransform().getBasis().getColumn(0);
    for (const WheelContact& contact : m_WheelContacts)
    {
        const btVector3 forward = right.cross(contact.normal);
        const btVector3 sideways = contact.normal.cross(forward);
        if (load <= 0 || forward.fuzzyZero())
            continue;
        const FrictionCurve& forwardCurve = contact.wheel->forwardFriction;
        const FrictionCurve& sidewaysCurve = contact.wheel->sidewaysFriction;
        ApplyGrip(contact, sideways.normalized(),
                  sidewaysCurve.At(std::abs(Speed(contact, sideways.normalized()))) * load);
        if (contact.wheel->brakeTorque > 0)
            ApplyGrip(
                contact, forward.normalized(),
                std::min(forwardCurve.At(std::abs(Speed(contact, forward.normalized()))) * load,
                         contact.wheel->brakeTorque / contact.wheel->radius * seconds));
    }
}

// The ground can push a wheel but not pull it, so no load becomes negative.
void WheelSupport::SolveLoads()
{
    constexpr int Iterations = 4;
    for (int round = 0; round < Iterations; ++round)
        for (WheelContact& contact : m_WheelContacts)
        {
            const float missing = contact.minSpeed - Speed(contact, contact.normal);
            const float load = std::max(contact.load + missing * contact.effectiveMass, 0.0f);
            Push(contact, contact.normal * (load - contact.load));
            contact.load = load;
        }
}

// Grip uses the average load. Uneven ground shifts the load between wheels, and on a twisting road
// the most heavily loaded wheel would spin the body.
float WheelSupport::AverageLoad() const
{
    float load = 0;
    for (const WheelContact& contact : m_WheelContacts)
        load += contact.load / float(m_WheelContacts.size());
    return load;
}

// Brakes the movement in this direction, and may stop it but never reverse it.
void WheelSupport::ApplyGrip(const WheelContact& contact, const btVector3& direction, float grip)
{
    const float stop = -Speed(contact, direction) * EffectiveMass(contact, direction);
    Push(contact, direction * Clamp(stop, -grip, grip));
}
}    // namespace engine
