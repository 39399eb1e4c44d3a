// What a car gets from an item box.
#pragma once

namespace game
{
class YxVehicleBase;

// Chooses a random item by the car's rank and its distance to the leader, and gives it to the car
// if a slot is free. Returns false if there was no item to choose.
bool GiveRandomItem(YxVehicleBase& car);
}    // namespace game
