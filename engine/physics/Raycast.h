#pragma once

#include "engine/base/Thing.h"
#include "engine/math/Math.h"

namespace engine
{
class Collider;

struct RaycastHit
{
    Handle<Collider> collider;    // null if nothing was hit
    glm::vec3 point{0};
    glm::vec3 normal{0};
    float distance = 0;    // the ray's length if nothing was hit

    explicit operator bool() const { return static_cast<bool>(collider); }
};
}    // namespace engine
