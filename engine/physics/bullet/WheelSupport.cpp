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
    Foot foot;
    foot.wheel = &wheel;
    foot.normal = ToBullet(ground.normal);
    // The ground pushes at the height of the centre of mass, so that it can't roll the body.
    foot.arm = ToBullet(ground.point) - m_Body.getCenterOfMassPosition();
    foot.arm -= up * foot.arm.dot(up);

    // How far a sunken wheel rises per step, as a fraction of its depth.
    constexpr float RiseFractionPerStep = 0.2f;
    constexpr float MaxRiseSpeed = 3;
    const float gap = ground.distance - RayStartAboveHub - wheel.radius;
    foot.wantedSpeed =
        gap > 0 ? -gap / seconds : std::min(-gap * RiseFractionPerStep / seconds, MaxRiseSpeed);
    foot.effectiveMass = EffectiveMass(foot, foot.normal);
    m_WheelContacts.push_back(foot);
}

void WheelSupport::Solve(float seconds)
{
    SolveLoads();
    const float load = AverageLoad();
    const btVector3 right = m_Body.getWorldTransform().getBasis().getColumn(0);
    for (const Foot& foot : m_WheelContacts)
    {
        const btVector3 forward = right.cross(foot.normal);
        const btVector3 sideways = foot.normal.cross(forward);
        if (load <= 0 || forward.fuzzyZero())
            continue;
        const FrictionCurve& along = foot.wheel->forwardFriction;
        const FrictionCurve& across = foot.wheel->sidewaysFriction;
        ApplyGrip(foot, sideways.normalized(),
                  across.At(std::abs(Speed(foot, sideways.normalized()))) * load);
        if (foot.wheel->brakeTorque > 0)
            ApplyGrip(foot, forward.normalized(),
                      std::min(along.At(std::abs(Speed(foot, forward.normalized()))) * load,
                               foot.wheel->brakeTorque / foot.wheel->radius * seconds));
    }
}

// The ground can push a wheel but not pull it, so no load becomes negative.
void WheelSupport::SolveLoads()
{
    constexpr int Iterations = 4;
    for (int round = 0; round < Iterations; ++round)
        for (Foot& foot : m_WheelContacts)
        {
            const float missing = foot.wantedSpeed - Speed(foot, foot.normal);
            const float load = std::max(foot.load + missing * foot.effectiveMass, 0.0f);
            Push(foot, foot.normal * (load - foot.load));
            foot.load = load;
        }
}

// Grip uses the average load. Uneven ground shifts the load between wheels, and on a twisting road
// the most heavily loaded wheel would spin the body.
float WheelSupport::AverageLoad() const
{
    float load = 0;
    for (const Foot& foot : m_WheelContacts)
        load += foot.load / float(m_WheelContacts.size());
    return load;
}

// Brakes the movement in this direction, and may stop it but never reverse it.
void WheelSupport::ApplyGrip(const Foot& foot, const btVector3& direction, float grip)
{
    const float stop = -Speed(foot, direction) * EffectiveMass(foot, direction);
    Push(foot, direction * Clamp(stop, -grip, grip));
}
}    // namespace engine
