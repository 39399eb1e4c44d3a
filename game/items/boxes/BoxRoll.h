// What a car gets from an item box.
#pragma once

namespace game
{
class YxVehicleBase;

// Rolls by the car's rank and its gap to the leader, and gives it the item if it has room. False if
// nothing was rolled.
bool GiveRolledItem(YxVehicleBase& car);
}    // namespace game
