// The physical world: gravity, which layers meet, and rays. Bodies, colliders and wheels report
// here by themselves; the first that asks makes it, and it ends with the world of objects.
//
// A physics step: the components' PhysicsStep hooks, then forces and movement, then contacts and
// volumes are told, in a fixed order. Their handlers may change anything.
#pragma once

#include "engine/physics/Collider.h"
#include "engine/physics/DebugLines.h"

namespace engine
{
struct RayHit
{
    Handle<Collider> collider;    // none for a miss
    glm::vec3 point{0};
    glm::vec3 normal{0};
    float distance = 0;    // of a miss: the length of the ray

    explicit operator bool() const { return static_cast<bool>(collider); }
};

class Physics
{
public:
    static constexpr uint32_t AllButIgnored =
        ~(1u << 2);    // layer 2 is meant to be missed by rays

    static Physics& Get();

    const glm::vec3& Gravity() const { return m_Gravity; }
    void SetGravity(const glm::vec3& gravity) { m_Gravity = gravity; }

    // All layers meet until told otherwise. What touches at that moment lets go, and parts softly
    // when it is switched on again.
    void SetLayersMeet(int a, int b, bool meet);
    bool DoLayersMeet(int a, int b) const { return m_Meets[a] >> b & 1; }
    void SetIgnored(const Collider& a, const Collider& b, bool ignored);
    bool IsIgnored(const Collider& a, const Collider& b) const;

    // The nearest solid collider on one of the layers (a bit for each). Volumes are never hit, nor
    // what the ray starts in. Sees every movement made until now.
    RayHit Raycast(const glm::vec3& origin, const glm::vec3& direction, float length = Infinity,
                   uint32_t layers = AllButIgnored, const RigidBody* ignored = nullptr);

    // Colliders, contacts, rays and wheels of the last step, while the switch "physics" is on.
    void DrawDebug(DebugLines& lines) const;

private:
    glm::vec3 m_Gravity{0, -9.81f, 0};
    std::array<uint32_t, 32> m_Meets;
};
}    // namespace engine
