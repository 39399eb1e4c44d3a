// What solid colliders are told when they touch. A component overrides OnContactBegin,
// OnContactStay and OnContactEnd.
#pragma once

#include "engine/physics/Collider.h"

#include <vector>

namespace engine
{
struct ContactPoint
{
    glm::vec3 position;
    glm::vec3 normal;    // toward whoever is told
};

// There is one begin and one end for each pair of colliders, however many triangles they touch.
// Wheels make no contact by themselves, but when they come down after a flight the body is told of
// a begin with what it landed on.
struct Contact
{
    Handle<SceneObject> object;    // the other body's object; without a body the collider's own
    Handle<Collider> collider;    // the other collider; none at an end that its death brought about
    int layer = 0;                // of the other collider's object
    std::vector<ContactPoint> points;    // none at an end
    glm::vec3 relativeVelocity{0};       // of the other one as seen from here, before they touched
};
}    // namespace engine
