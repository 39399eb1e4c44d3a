// The physics world: gravity, which layers collide, and ray casts. Bodies, colliders and wheels
// register themselves. The first call to Get creates it, and it is destroyed with the World.
//
// A physics step runs the components' PhysicsStep hooks, then applies forces and moves the bodies,
// then calls the contact and trigger hooks in a reproducible order. Hooks may change anything.
#pragma once

#include "engine/physics/Collider.h"
#include "engine/physics/DebugLines.h"
#include "engine/physics/Raycast.h"

#include <set>

namespace engine
{
class RigidBody;
class Solids;
class Touches;
class Wheel;

class Physics
{
public:
    // Layer 2 is for objects that rays ignore.
    static constexpr uint32_t DefaultRayLayers = ~(1u << 2);

    static Physics& Get();
    ~Physics();

    const glm::vec3& Gravity() const { return m_Gravity; }
    void SetGravity(const glm::vec3& gravity) { m_Gravity = gravity; }

    // By default all layers collide. Switching a pair off ends current contacts in the next step;
    // switching it on separates overlapping objects gently.
    void SetLayersCollide(int a, int b, bool shouldCollide);
    bool DoLayersCollide(int a, int b) const { return m_CollidingLayers[a] >> b & 1; }
    // Triggers ignore objects on these layers, which saves time.
    void HideFromTriggers(uint32_t layers) { m_LayersHiddenFromTriggers = layers; }
    bool IsHiddenFromTriggers(int layer) const { return m_LayersHiddenFromTriggers >> layer & 1; }
    void SetIgnored(const Collider& a, const Collider& b, bool ignored);
    bool IsIgnored(const Collider& a, const Collider& b) const;

    // Returns the nearest collider on these layers (one bit each), except for triggers and for
    // convex colliders that the ray starts in. Scenery that starts to move after a second at rest
    // is hit at its old position until the next step.
    RaycastHit Raycast(const glm::vec3& origin, const glm::vec3& direction, float length = Infinity,
                       uint32_t layers = DefaultRayLayers, const RigidBody* ignored = nullptr);

    // The enabled colliders on these layers that overlap a sphere, including triggers, in the order
    // in which they were enabled.
    std::vector<Collider*> OverlapSphere(const glm::vec3& centre, float radius,
                                         uint32_t layers = DefaultRayLayers);

    // Draws the colliders, contacts, rays and wheels of the last step, if the switch "physics" is
    // on.
    void DrawDebug(DebugLines& lines);

private:
    friend class Collider;
    friend class RigidBody;
    friend class Wheel;

    struct Ray
    {
        glm::vec3 from, to;
        bool hasHit;
    };

    Physics();
    static Physics* Find();
    static bool IsDebugViewOn();
    static void DrawWheel(const Wheel& wheel, DebugLines& lines);
    void Simulate();
    void Push(float seconds, float impulseFraction);
    void SupportByWheels(float seconds);
    void SupportBody(RigidBody& body, const std::vector<Wheel*>& wheels, float seconds);
    // The nearest collider on these layers that `isWanted` accepts.
    RaycastHit Cast(const glm::vec3& origin, const glm::vec3& direction, float length,
                    uint32_t layers, const std::function<bool(const Collider&)>& isWanted);

    glm::vec3 m_Gravity{0, -9.81f, 0};
    std::array<uint32_t, 32> m_CollidingLayers;
    uint32_t m_LayersHiddenFromTriggers = 0;
    std::set<std::pair<int32_t, int32_t>> m_IgnoredPairs;    // by instance id, the lower one first
    std::unique_ptr<Solids> m_Solids;
    std::unique_ptr<Touches> m_Touches;
    std::vector<Wheel*> m_Wheels;
    std::vector<Ray> m_Rays;    // of this step, for the debug view
};
}    // namespace engine
