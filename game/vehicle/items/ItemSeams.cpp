#include "game/vehicle/items/CarSkills.h"
#include "game/vehicle/items/HeldItem.h"
#include "game/vehicle/items/ItemPattern.h"

namespace game
{
DESCRIBE(HeldItem)
DESCRIBE(ItemSource)
DESCRIBE(ItemPattern)
DESCRIBE(DriverSkills)
DESCRIBE(PartsSkills)
}    // namespace game
