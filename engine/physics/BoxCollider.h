/*
 * A box-shaped collider, with its edge lengths and centre given in the object's space before
 * scaling.
 */
#pragma once

#include "engine/physics/Collider.h"

namespace engine
{
class BoxCollider : public Collider
{
    COMPONENT(BoxCollider, Collider)

public:
    glm::vec3 size{1};
    glm::vec3 centre{0};

protected:
    ShapeValues Values() const override;
    BulletShape MakeShape(const glm::mat4& toBulletObject) const override;
};
}    // namespace engine
