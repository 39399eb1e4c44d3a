// What a car gets from an item box.
#pragma once

namespace game
{
class YxVehicleBase;

// Rolls by the car's rank and its gap to the leader, and gives the car the item if it has room.
// Returns false if nothing was rolled.
bool GiveRolledItem(YxVehicleBase& car);
}    // namespace game
