/*
 * Holds the DESCRIBE entries of the item classes and works out, from the answers of the patterns
 * in the world, whether a car and its driver are visible.
 */
#include "engine/object/World.h"
#include "game/vehicle/YxVehicleBase.h"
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

void ItemPattern::RefreshVisibility(const YxVehicleBase& car)
{
    Hiding hiding = Hiding::Nothing;
    for (const ItemPattern* pattern : engine::World::Get().FindComponents<ItemPattern>())
        hiding = std::max(hiding, pattern->Hides(car));

    // Shown again first, so that a car reappears once no pattern hides it.
    car.Looks().ShowVehicle();
    if (hiding == Hiding::BodyAndDriver)
        car.Looks().HideAvatar();
    if (hiding != Hiding::Nothing)
        car.Looks().HideVehicle();
}
}    // namespace game
