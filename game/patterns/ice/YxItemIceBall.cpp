/*
 * Supplies the prefabs for the stages of an ice attack. SpawnPatterns starts the lob,
 * SpawnIceField lays the patch on the road, and the patch calls back into SpawnPoly for a car that
 * it catches.
 */
#include "game/patterns/ice/YxItemIceBall.h"

#include "game/patterns/ice/YxPatternIceField.h"
#include "game/patterns/ice/YxPatternIcePoly.h"
#include "game/patterns/ice/YxPatternIceThrow.h"

namespace game
{
DESCRIBE(YxItemIceBall, m_PrefabIceThrow, m_PrefabIceField, m_PrefabIcePoly)

ThrownItem::Traits YxItemIceBall::ThrowTraits() const
{
    return {.gesture = Gesture::Forward,
            .delay = GestureTime,
            .sound = SOUND_FX::ICEBALL_USE,
            .upgradedSound = SOUND_FX::ICEBALL_UP_USE,
            .playsSoundBeforeDelay = true};
}

void YxItemIceBall::SpawnPatterns()
{
    // No target is passed, because the cars to freeze are only known when they enter the field.
    YxPatternItemBase::Spawn<IceThrow>(m_PrefabIceThrow, FromVehicle(), nullptr, *this, {});
}

void YxItemIceBall::SpawnIceField(const RoadPoint& point, bool isUpgraded)
{
    YxPatternIceField::Spawn(m_PrefabIceField, *this, point, m_LifeTimeIceField, isUpgraded);
}

void YxItemIceBall::SpawnPoly(YxVehicleBase& car, const SharedPatternInfo& info)
{
    YxPatternItemBase::Spawn<YxPatternIcePoly>(info, m_PrefabIcePoly, FromVehicle(), &car, {},
                                               {this, &YxItemIceBall::Activate_Local});
}
}    // namespace game
