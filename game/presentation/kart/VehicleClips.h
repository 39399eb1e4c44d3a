// Drivers and karts have clips of the same names for what happens to both.
#pragma once

#include "game/vehicle/Boost.h"
#include "game/vehicle/YxVehicleEvent.h"

namespace game
{
const char* ClipOfBoost(eBoostType boost);
const char* ClipOfCollision(CollisionEvent kind);    // none for some
}    // namespace game
