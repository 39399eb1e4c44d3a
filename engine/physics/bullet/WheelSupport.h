// Supports a body on its wheels for one physics step.
//
// Springs can't carry a kart of this weight and speed, so each wheel is a hard stop: impulses keep
// its hub at least one radius above the ground. All wheels of a body are solved together before the
// body moves.
#pragma once

#include "engine/physics/Raycast.h"
#include "engine/physics/bullet/Bullet.h"

namespace engine
{
class Wheel;

class WheelSupport
{
public:
    explicit WheelSupport(btRigidBody& body) : m_Body(body) { m_WheelContacts.reserve(4); }

    // Metres. Rays start above the hub, so that they hit the road even if the hub has sunk below
    // it.
    static constexpr float RayStartAboveHub = 0.5f;
    // Faster falls need longer rays, or hard landings would be detected too late.
    static float RayLength(const Wheel& wheel, float fallSpeed, float seconds);
    static bool IsGrounded(const Wheel& wheel, const RaycastHit& ground);

    void AddWheel(const Wheel& wheel, const RaycastHit& ground, float seconds);
    void Solve(float seconds);

private:
    struct WheelContact
    {
        const Wheel* wheel;
        btVector3 arm;    // from the centre of mass
        btVector3 normal;
        float minSpeed;         // along the normal
        float effectiveMass;    // impulse along the normal that changes the speed by 1 m/s
        float load = 0;         // newton seconds in this step
    };

    void SolveLoads();
    float AverageLoad() const;
    void ApplyGrip(const WheelContact& contact, const btVector3& direction, float grip);
    void Push(const WheelContact& contact, const btVector3& impulse)
    {
        m_Body.applyImpulse(impulse, contact.arm);
    }
    float Speed(const WheelContact& contact, const btVector3& direction) const
    {
        return m_Body.getVelocityInLocalPoint(contact.arm).dot(direction);
    }
    float EffectiveMass(const WheelContact& contact, const btVector3& direction) const
    {
        return 1 / m_Body.computeImpulseDenominator(m_Body.getCenterOfMassPosition() + contact.arm,
                                                    direction);
    }

    btRigidBody& m_Body;
    std::vector<WheelContact> m_WheelContacts;
};
}    // namespace engine
