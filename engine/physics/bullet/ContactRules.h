// Which things meet in Bullet's world, and how hits push.
#pragma once

#include <btBulletDynamicsCommon.h>

namespace engine
{
// Asks anew in each step: what is switched off while it touches lets go at once.
class Dispatcher : public btCollisionDispatcher
{
public:
    using btCollisionDispatcher::btCollisionDispatcher;
    bool needsCollision(const btCollisionObject* a, const btCollisionObject* b) override;
    bool needsResponse(const btCollisionObject* a, const btCollisionObject* b) override;
};

// Scenery never meets scenery.
class PairFilter : public btOverlapFilterCallback
{
public:
    bool needBroadphaseCollision(btBroadphaseProxy* a, btBroadphaseProxy* b) const override;
};

// Bullet asks these functions for all of its worlds.
void InstallContactRules();
}    // namespace engine
