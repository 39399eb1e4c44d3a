// These functions find the car that has entered a volume or hit a solid. They return null for
// anything that isn't a car in the race.
#pragma once

namespace engine
{
class Collider;
struct Contact;
}    // namespace engine

namespace game
{
class YxVehicleBase;

YxVehicleBase* CarOf(const engine::Collider& collider);
YxVehicleBase* CarOf(const engine::Contact& contact);
// Null unless the collider belongs to the local player's car.
YxVehicleBase* LocalCarOf(const engine::Collider& collider);
// Finds any car whose physics is on, unless a warp gate has just moved it.
YxVehicleBase* MovableCarOf(const engine::Collider& collider);

// Finds only cars that this device moves and whose physics is on. Most triggers ignore all other
// cars.
YxVehicleBase* SimulatedCarOf(const engine::Collider& collider);
YxVehicleBase* SimulatedCarOf(const engine::Contact& contact);
}    // namespace game
