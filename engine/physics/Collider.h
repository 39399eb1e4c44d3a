// The shape of an object in the physics world. A collider belongs to the body on its own object or
// on the nearest ancestor that has one; without a body, it is scenery. Either way, it follows its
// object.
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

    // Detects objects without pushing them, and calls OnTriggerEnter, OnTriggerStay and
    // OnTriggerExit. If this object has none of these hooks, the nearest parent with any of them
    // receives the calls. The search ends at the attached body. Several triggers on one object form
    // one volume.
    bool trigger = false;
    // Reports contacts like a solid, but never pushes. Make such floors and gates 2 m thick, so
    // that nothing passes through between two steps.
    bool touchOnly = false;
    std::shared_ptr<PhysicsMaterial> material;    // default: friction 1, no bounce

    // The body that the collider belongs to; null for scenery.
    RigidBody* AttachedBody() const;
    Box Bounds() const;    // in world space; also works while disabled

protected:
    // The values that the shape depends on, apart from the object's transform. Compared to detect
    // changes.
    using ShapeValues = std::array<float, 8>;
    virtual ShapeValues Values() const = 0;
    // Creates the Bullet shape. `toBulletObject` converts from the collider's own space to that of
    // the Bullet object, including the scale, as Bullet's objects have none. Solid colliders of a
    // body share the body's Bullet object, whose origin is the centre of mass.
    virtual BulletShape MakeShape(const glm::mat4& toBulletObject) const = 0;

    Collider();
    void OnEnable() override;
    void OnDisable() override;

private:
    friend class Solids;
    struct State;

    std::unique_ptr<State> m_State;
};
}    // namespace engine
