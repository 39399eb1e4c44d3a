// Describes a touch between solid colliders. Components receive it in OnContactBegin, OnContactStay
// and OnContactEnd.
#pragma once

#include "engine/physics/Collider.h"

#include <vector>

namespace engine
{
struct ContactPoint
{
    glm::vec3 position;
    glm::vec3 normal;    // towards the receiver
};

// Each pair of colliders has one OnContactBegin and one OnContactEnd, however many triangles touch.
// Wheels make no contacts, but when they land after a flight, the body receives an OnContactBegin
// with the ground.
struct Contact
{
    // The other body's object, or the collider's own if it has no body.
    Handle<SceneObject> object;
    Handle<Collider> collider;    // the other collider; null if its destruction ended the contact
    int layer = 0;                // of the other collider's object
    std::vector<ContactPoint> points;    // empty in OnContactEnd
    // The other object's velocity relative to this one, before they touched.
    glm::vec3 relativeVelocity{0};
};
}    // namespace engine
