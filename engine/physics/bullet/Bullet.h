// The Bullet objects behind bodies and colliders. Only included by physics itself.
#pragma once

#include "engine/physics/Collider.h"
#include "engine/physics/RigidBody.h"

#include <btBulletDynamicsCommon.h>

namespace engine
{
inline btVector3 ToBullet(const glm::vec3& vector)
{
    return {vector.x, vector.y, vector.z};
}
inline btQuaternion ToBullet(const glm::quat& rotation)
{
    return {rotation.x, rotation.y, rotation.z, rotation.w};
}
inline glm::vec3 FromBullet(const btVector3& vector)
{
    return {vector.x(), vector.y(), vector.z()};
}
inline glm::quat FromBullet(const btQuaternion& rotation)
{
    return glm::quat(rotation.w(), rotation.x(), rotation.y(), rotation.z());
}

// The Bullet shape of a collider. The shape's user pointer is the collider.
struct BulletShape
{
    std::unique_ptr<btCollisionShape> shape;    // null for an empty or invalid mesh
    // Relative to the body's centre of mass for the solid colliders of a body, and to the
    // collider's object for all others.
    btTransform localPose = btTransform::getIdentity();
};

// An object in Bullet's world: a body with all its solid colliders, or a single collider (scenery,
// a trigger or a touch-only one). The Bullet object's user pointer points to this struct.
struct BulletObject
{
    static BulletObject& Of(const btCollisionObject& object)
    {
        return *static_cast<BulletObject*>(object.getUserPointer());
    }
    btRigidBody& Rigid() const { return static_cast<btRigidBody&>(*object); }
    bool IsMovedByForces() const { return body && !body->FollowsObject(); }

    // The body that this object stands for, or that its collider belongs to; null for scenery.
    RigidBody* body = nullptr;
    std::vector<Collider*> colliders;    // indexed by the user index of their shapes
    bool isTriggerVolume = false;
    std::unique_ptr<btCompoundShape> compound;    // bodies only: joins the shapes of `colliders`
    std::unique_ptr<btCollisionObject> object;
};

struct Collider::State
{
    // The values at the last update of the Bullet object, to detect changes.
    struct SyncedState
    {
        uint32_t version = 0;
        int bodyChangeCount = 0;
        int layer = 0;
        bool isTrigger = false;
        bool isTouchOnly = false;
        ShapeValues values{};

        bool operator==(const SyncedState&) const = default;
    };

    SyncedState synced;
    int unchangedStepCount = 0;
    glm::mat4 toBulletObject{0};
    BulletShape bulletShape;
    RigidBody* body = nullptr;    // the body of the collider; null for scenery
    // Null for the solid colliders of a body, which are part of the body's own object.
    std::unique_ptr<BulletObject> ownObject;
};

struct RigidBody::State
{
    struct SyncedState
    {
        uint32_t version = 0;
        glm::vec3 centreOfMass{0};
        float mass = 0;
        glm::vec3 inertia{0};
    };

    SyncedState synced;
    BulletObject bullet;
    glm::vec3 velocityBefore{0};    // before the last step's contacts
    bool followsObject = false;     // the value last passed to Bullet
    bool isOnWheels = false;
};
}    // namespace engine
