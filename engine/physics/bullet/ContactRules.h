// Decides which objects collide in Bullet's world, and how contacts push.
#pragma once

#include <btBulletDynamicsCommon.h>

namespace engine
{
// Checks pairs again every step, so that switching a pair off also ends its current contacts.
class Dispatcher : public btCollisionDispatcher
{
public:
    using btCollisionDispatcher::btCollisionDispatcher;
    bool needsCollision(const btCollisionObject* a, const btCollisionObject* b) override;
    bool needsResponse(const btCollisionObject* a, const btCollisionObject* b) override;
};

// Ignores contacts between two objects without rigid bodies, such as pieces of scenery.
class PairFilter : public btOverlapFilterCallback
{
public:
    bool needBroadphaseCollision(btBroadphaseProxy* a, btBroadphaseProxy* b) const override;
};

// Sets Bullet's global contact callbacks, which apply to all of its worlds.
void InstallContactRules();
}    // namespace engine
