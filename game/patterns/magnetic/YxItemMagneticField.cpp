/*
 * Spawns the field around the user. The field calls back into SpawnMagnetic for a car it has
 * caught, so the item supplies the templates of both patterns.
 */
#include "game/patterns/magnetic/YxItemMagneticField.h"

#include "game/patterns/magnetic/YxPatternMagneticField.h"

namespace game
{
DESCRIBE(YxItemMagneticField, m_PrefabMagneticField, m_PrefabMagnetic)

ThrownItem::Traits YxItemMagneticField::ThrowTraits() const
{
    return {.gesture = Gesture::Forward, .delay = GestureTime};
}

void YxItemMagneticField::SpawnPatterns()
{
    YxPatternItemBase::Spawn<FieldAroundUser>(m_PrefabMagneticField, FromVehicle(), nullptr, *this,
                                              {});
}

// The magnet is spawned with the field's own pattern info, and with Activate_Local of this item as
// its callback.
void YxItemMagneticField::SpawnMagnetic(YxVehicleBase& car, const SharedPatternInfo& info)
{
    YxPatternItemBase::Spawn<YxPatternMagnetic>(info, m_PrefabMagnetic, FromVehicle(), &car, {},
                                                {this, &YxItemMagneticField::Activate_Local});
}
}    // namespace game
