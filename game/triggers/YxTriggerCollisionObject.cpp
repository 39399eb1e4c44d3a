#include "game/triggers/YxTriggerCollisionObject.h"

#include "engine/physics/Collider.h"
#include "engine/physics/RigidBody.h"
#include "game/context/YxGameGlobals.h"
#include "game/vehicle/YxVehicleBase.h"

namespace game
{
DESCRIBE(YxTriggerCollisionObject, Type, sound_type)

namespace
{
YxVehicleEvent::Type EventOf(YxTriggerCollisionObject::ObjectType type)
{
    using Object = YxTriggerCollisionObject::ObjectType;
    using Event = YxVehicleEvent::Type;
    switch (type)
    {
    case Object::BANANA:
        return Event::ITEM_BANANA_COLLIDE;
    case Object::HAMMERUP:
        return Event::ITEM_HAMMER_UPGRADE_HITTED;
    case Object::MISSILE:
        return Event::ITEM_ANI_MISSILE_HIT1;
    default:
        return Event::ITEM_HAMMER_HITTED;
    }
}
}    // namespace

void YxTriggerCollisionObject::OnTriggerEnter(engine::Collider& other)
{
    const engine::RigidBody* const body = other.AttachedBody();
    YxVehicleBase* const car = body ? YxGameGlobals::GetVehicleScript(&body->Object()) : nullptr;
    if (!car || car->m_HeldItems.m_OnItemEffectDragonRush)
        return;
    if (car->IsVehicleLocal())
        YxGameGlobals::Sound().PlaySoundFx(sound_type);
    car->m_Collisions.CollisionObjectProcess(EventOf(Type), 0);
}
}    // namespace game
