/*
 * Uses the pig shield in two steps: SpawnPatterns starts a throw on the user, and its callback
 * Spawn then creates a shield for each target.
 */
#include "game/patterns/shields/YxItemPigShield.h"

#include "game/patterns/Steps.h"
#include "game/patterns/shields/YxPatternPigShield.h"
#include "game/vehicle/YxVehicleBase.h"

namespace game
{
DESCRIBE(YxItemPigShield)
DESCRIBE(YxItemShadowShield)

void YxItemPigShield::SpawnPatterns()
{
    // The user is passed twice, as thrower and as target, because the throw pattern notifies its
    // target car when it begins.
    YxPatternItemBase::Spawn<YxPatternPigShieldThrow>(m_PrefabThrow, FromVehicle(), FromVehicle(),
                                                      *this, {this, &YxItemPigShield::Spawn});
}

void YxItemPigShield::Spawn(const SharedPatternInfo& info)
{
    for (const auto& car : m_ListVehicleTarget)
        if (InRace(car))
            YxPatternItemBase::Spawn<YxPatternPigShield>(info, m_Prefab, FromVehicle(), car.Get(),
                                                         {},
                                                         {this, &YxItemPigShield::Activate_Local});
}

void YxItemShadowShield::Stop(YxVehicleBase* painted)
{
    if (painted)
        painted->Notify(YxVehicleEvent::Type::ITEM_PAINT_CAMERA_PAINT_END);
}
}    // namespace game
