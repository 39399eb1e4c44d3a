#include "game/triggers/YxTriggerCollisionObject.h"

#include "engine/physics/Collider.h"
#include "game/context/RaceLayers.h"
#include "game/context/YxGameGlobals.h"
#include "game/triggers/CarContacts.h"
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
    // Ignore the trigger volumes that a car carries, such as an item's magnetic field. This is only
    // a safeguard, as physics doesn't report volumes to each other.
    const bool isSensor = other.trigger && !(MaskOf(other.Object().Layer()) & RoadMask);
    YxVehicleBase* const car = CarOf(other);
    if (!car || isSensor || car->IsInRush())
        return;
    if (car->IsVehicleLocal() && Type == ObjectType::BANANA)
    {
        car->m_Effects.m_OnTriggerColliderSoundReady = true;
        car->m_Effects.m_TriggerColliderSound = sound_type;
    }
    else if (car->IsVehicleLocal())
        YxGameGlobals::Sound().PlaySoundFx(sound_type);
    car->m_Collisions.CollisionObjectProcess(EventOf(Type), 0);
}
}    // namespace game
