// The shape of an object in the physics world. Colliders belong to the nearest body at or above
// them and move with it; without a body they are scenery. They always follow their object.
//
// Scenes and templates can set the public fields. Changes take effect in the next physics step, or
// earlier.
#pragma once

#include "engine/math/Shapes.h"
#include "engine/object/SceneObject.h"
#include "engine/physics/PhysicsMaterial.h"

namespace engine
{
class RigidBody;
struct BulletShape;

class Collider : public Component
{
    COMPONENT(Collider, Component)

public:
    ~Collider() override;

    // A volume that pushes nothing. Objects inside are reported to OnTriggerEnter, OnTriggerStay
    // and OnTriggerExit of the first object with such hooks, from this one up to the body's or,
    // without a body, the root. Several triggers on one object form one volume.
    bool trigger = false;
    // Reports contacts like a solid, but never pushes. Make such floors and gates 2 m thick, so
    // that nothing passes through between two steps.
    bool touchOnly = false;
    std::shared_ptr<PhysicsMaterial> material;    // default: friction 1, no bounce

    RigidBody* AttachedBody() const;    // the nearest at or above; null for scenery
    Box Bounds() const;                 // in world space, even while it is disabled

protected:
    // The values that the shape depends on, apart from the object's transform. Compared to detect
    // changes.
    using ShapeValues = std::array<float, 8>;
    virtual ShapeValues Values() const = 0;
    // Creates the shape in the space of its holder, which has no scale: the body's object, or the
    // collider's own.
    virtual BulletShape MakeShape(const glm::mat4& toHolder) const = 0;

    Collider();
    void OnEnable() override;
    void OnDisable() override;

private:
    friend class Solids;
    struct State;

    std::unique_ptr<State> m_State;
};
}    // namespace engine
