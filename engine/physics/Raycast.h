#pragma once

#include "engine/base/Thing.h"
#include "engine/math/Math.h"

namespace engine
{
class Collider;

// What a ray met: see Physics::Raycast.
struct RaycastHit
{
    Handle<Collider> collider;    // none for a miss
    glm::vec3 point{0};
    glm::vec3 normal{0};
    float distance = 0;    // of a miss: the length of the ray

    explicit operator bool() const { return static_cast<bool>(collider); }
};
}    // namespace engine
