/*
 * Finds the car script behind a collider or contact and filters it by who moves the car and
 * whether its physics is on. Colliders are resolved through the object of their attached body,
 * contacts through the object that they store; after that, both kinds share the same lookup.
 */
#include "game/triggers/CarContacts.h"

#include "engine/physics/Contact.h"
#include "engine/physics/RigidBody.h"
#include "game/context/YxGameGlobals.h"
#include "game/vehicle/YxVehicleBase.h"

namespace game
{
namespace
{
// Null for a collider without a body, such as plain scenery.
const engine::SceneObject* BodyOf(const engine::Collider& collider)
{
    const engine::RigidBody* const body = collider.AttachedBody();
    return body ? &body->Object() : nullptr;
}

YxVehicleBase* SimulatedCar(const engine::SceneObject* object)
{
    const bool isSimulated =
        YxGameGlobals::IsLocalSimPlayerObject(object) && YxGameGlobals::IsPhysicsEnabled(object);
    return isSimulated ? YxGameGlobals::GetVehicleScript(object) : nullptr;
}
}    // namespace

YxVehicleBase* CarOf(const engine::Collider& collider)
{
    return YxGameGlobals::GetVehicleScript(BodyOf(collider));
}
YxVehicleBase* CarOf(const engine::Contact& contact)
{
    return YxGameGlobals::GetVehicleScript(contact.object.Get());
}

YxVehicleBase* LocalCarOf(const engine::Collider& collider)
{
    YxVehicleBase* const car = CarOf(collider);
    // The car is tested first, because the lookup gives null for other objects.
    return car && car->IsVehicleLocal() ? car : nullptr;
}

YxVehicleBase* MovableCarOf(const engine::Collider& collider)
{
    YxVehicleBase* const car = CarOf(collider);
    return car && !car->m_Effects.m_OnWarp && !car->m_Stops->m_OnPhysicsDisable ? car : nullptr;
}

YxVehicleBase* SimulatedCarOf(const engine::Collider& collider)
{
    return SimulatedCar(BodyOf(collider));
}
YxVehicleBase* SimulatedCarOf(const engine::Contact& contact)
{
    return SimulatedCar(contact.object.Get());
}
}    // namespace game
