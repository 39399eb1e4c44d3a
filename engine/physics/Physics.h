// The physical world: gravity, which layers meet, and rays. Bodies, colliders and wheels report
// here by themselves; the first that asks makes it, and it ends with the world of objects.
//
// A physics step: the components' PhysicsStep hooks, then forces and movement, then contacts and
// volumes are told, in an order that repeats. Their handlers may change anything.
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
    static constexpr uint32_t AllButIgnored = ~(1u << 2);    // rays are meant to miss layer 2

    static Physics& Get();
    ~Physics();

    const glm::vec3& Gravity() const { return m_Gravity; }
    void SetGravity(const glm::vec3& gravity) { m_Gravity = gravity; }

    // All layers meet until told otherwise. What touches at that moment lets go; what overlaps when
    // it is switched on again parts softly.
    void SetLayersMeet(int a, int b, bool meet);
    bool DoLayersMeet(int a, int b) const { return m_Meets[a] >> b & 1; }
    // No volume is told of what lies on these layers, which spares the work of finding it.
    void HideFromVolumes(uint32_t layers) { m_HiddenFromVolumes = layers; }
    bool IsHiddenFromVolumes(int layer) const { return m_HiddenFromVolumes >> layer & 1; }
    void SetIgnored(const Collider& a, const Collider& b, bool ignored);
    bool IsIgnored(const Collider& a, const Collider& b) const;

    // The nearest solid collider on one of the layers (a bit for each). Volumes are never hit, nor
    // what the ray starts in. Sees every movement made until now; only if scenery
    // that has stood still for a second is changed, that shows from the next step on.
    RaycastHit Raycast(const glm::vec3& origin, const glm::vec3& direction, float length = Infinity,
                       uint32_t layers = AllButIgnored, const RigidBody* ignored = nullptr);

    // The colliders on these layers, volumes too, that reach into a sphere; the oldest first.
    std::vector<Collider*> OverlapSphere(const glm::vec3& centre, float radius,
                                         uint32_t layers = AllButIgnored);

    // Colliders, contacts, rays and wheels of the last step, while the switch "physics" is on.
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
    static bool IsShown();
    static void DrawWheel(const Wheel& wheel, DebugLines& lines);
    void Simulate();
    void Push(float seconds, float shareOfImpulses);
    void CarryByWheels(float seconds);
    void Carry(RigidBody& body, const std::vector<Wheel*>& wheels, float seconds);
    // The nearest collider on these layers that is wanted.
    RaycastHit Cast(const glm::vec3& origin, const glm::vec3& direction, float length,
                    uint32_t layers, const std::function<bool(const Collider&)>& isWanted);

    glm::vec3 m_Gravity{0, -9.81f, 0};
    std::array<uint32_t, 32> m_Meets;
    uint32_t m_HiddenFromVolumes = 0;
    std::set<std::pair<int32_t, int32_t>> m_Ignored;    // by instance ids, the lower one first
    std::unique_ptr<Solids> m_Solids;
    std::unique_ptr<Touches> m_Touches;
    std::vector<Wheel*> m_Wheels;
    std::vector<Ray> m_Rays;    // of this step, for the picture
};
}    // namespace engine
