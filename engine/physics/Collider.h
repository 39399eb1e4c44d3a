// The form of an object in the physical world. Colliders belong to the nearest body at or above
// them and move with it; without one they are scenery. They follow their object wherever it is put.
//
// Values with plain names are those that scenes and templates set. Change them at any time: they
// count from the next physics step or ray.
#pragma once

#include "engine/math/Shapes.h"
#include "engine/object/SceneObject.h"
#include "engine/physics/PhysicsMaterial.h"

namespace engine
{
class RigidBody;
struct BulletForm;

class Collider : public Component
{
    COMPONENT(Collider, Component)

public:
    ~Collider() override;

    // A volume: nothing is pushed, and whoever is inside is told to OnTriggerEnter, Stay and Exit
    // of the first object with such hooks, from this one up to the body's. Several on one object
    // are one volume, which may bend.
    bool trigger = false;
    // Tells contacts as a solid does, but never pushes. Make such floors and gates 2 m thick, so
    // that nobody falls through between two steps.
    bool touchOnly = false;
    std::shared_ptr<PhysicsMaterial> material;    // without one: friction 1, no bounce

    RigidBody* AttachedBody() const;    // the nearest at or above, none for scenery
    Box Bounds() const;                 // along the world's axes, also while it is switched off

protected:
    // What the form depends on besides the object's placement, to see when it has changed.
    using FormValues = std::array<float, 8>;
    virtual FormValues Values() const = 0;
    // In the space of the holder: the body's object, or the collider's own without scale.
    virtual BulletForm MakeForm(const glm::mat4& toHolder) const = 0;

    Collider();
    void OnEnable() override;
    void OnDisable() override;

private:
    friend class Solids;
    struct State;

    std::unique_ptr<State> m_State;
};
}    // namespace engine
