// Detects when solid objects begin and stop touching, and when objects enter and leave triggers.
// Calls the contact and trigger hooks.
#pragma once

#include "engine/physics/Contact.h"
#include "engine/physics/bullet/Bullet.h"

namespace engine
{
class Touches
{
public:
    // Collects Bullet's contacts. Call this after each stepSimulation: a physics step can have two.
    void Collect(btDispatcher& dispatcher);
    // Reports that a body's wheels have landed after a flight.
    void AddLanding(RigidBody& body, Collider& ground, const ContactPoint& point);

    // Calls the hooks for everything collected since the last call.
    void Notify();

    // The contacts of the last step. Their normals point towards a rigid body, not towards scenery.
    std::vector<ContactPoint> Points() const;

private:
    // Two colliders that touch. `a` is the trigger or, if both are solid, the older one. A body
    // with several colliders inside a trigger counts as one touch.
    struct Touch
    {
        std::pair<int32_t, int32_t> key;
        Handle<Collider> a;
        Handle<Collider> b;
        int layerA = 0;
        int layerB = 0;
        bool isTriggerVolume = false;
        float distance = 0;
        int count = 0;
        std::array<ContactPoint, 4> points{};    // normals point towards collider `a`
        glm::vec3 velocity{0};                   // of `b` relative to `a`
    };
    struct Landing
    {
        Handle<RigidBody> body;
        Handle<Collider> ground;
        ContactPoint point;
        glm::vec3 velocity;    // of the body
    };
    enum class Moment
    {
        Begin,
        Stay,
        End
    };

    static void Notify(const Touch& touch, Moment moment);
    static void NotifyTrigger(Collider& volume, Collider& other, Moment moment);
    static void NotifyContact(const Collider& receiver, const Touch& touch, Moment moment);
    static void CallContactHooks(const SceneObject& receiver, const Contact& contact,
                                 Moment moment);
    static void Notify(const Landing& landing);

    std::vector<Touch> m_Found;
    std::vector<Touch> m_Touching;    // sorted by key
    std::vector<Landing> m_Landings;
};
}    // namespace engine
