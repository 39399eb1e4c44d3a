#pragma once

#include "engine/physics/Collider.h"

namespace engine
{
// A capsule along the object's y axis.
class CapsuleCollider : public Collider
{
    COMPONENT(CapsuleCollider, Collider)

public:
    float radius = 0.5f;
    float height = 2;    // includes both caps
    glm::vec3 centre{0};

protected:
    ShapeValues Values() const override;
    BulletShape MakeShape(const glm::mat4& toBulletObject) const override;
};
}    // namespace engine
