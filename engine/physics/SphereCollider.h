#pragma once

#include "engine/physics/Collider.h"

namespace engine
{
class SphereCollider : public Collider
{
    COMPONENT(SphereCollider, Collider)

public:
    float radius = 0.5f;    // scaled by the largest component of the object's scale
    glm::vec3 centre{0};

protected:
    ShapeValues Values() const override;
    BulletShape MakeShape(const glm::mat4& toBulletObject) const override;
};
}    // namespace engine
