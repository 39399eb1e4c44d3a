// Describes a touch between colliders other than triggers. Components receive it in OnContactBegin,
// OnContactStay and OnContactEnd.
#pragma once

#include "engine/physics/Collider.h"

#include <vector>

namespace engine
{
struct ContactPoint
{
    glm::vec3 position;
    glm::vec3 normal;    // towards the object that receives the contact
};

// Two colliders that touch cause one OnContactBegin, and one OnContactEnd when they part, however
// many triangles are involved. Wheels make no contacts, but when they land after a flight, the body
// and the ground receive an OnContactBegin, without an OnContactEnd.
struct Contact
{
    // The other body's object, or the other collider's if it has no body.
    Handle<SceneObject> object;
    Handle<Collider> collider;    // the other collider; null if its destruction ended the contact
    int layer = 0;                // of the other collider's object
    std::vector<ContactPoint> points;    // empty in OnContactEnd
    // The other object's velocity relative to the receiver, before this step's contacts; zero in
    // OnContactEnd.
    glm::vec3 relativeVelocity{0};
};
}    // namespace engine
