/*
 * Turns one use of the item into a splash for each target that is in the race and not in a rush.
 * The splashes then run on their own as YxPatternPaint.
 */
#include "game/patterns/paint/YxItemPaint.h"

#include "game/patterns/Steps.h"
#include "game/patterns/paint/YxPatternPaint.h"
#include "game/vehicle/YxVehicleBase.h"

namespace game
{
DESCRIBE(YxItemPaint, m_PrefabPaint, m_PrefabPaintUpgrade, m_PrefabPaintThrow)

ThrownItem::Traits YxItemPaint::ThrowTraits() const
{
    return {.sound = SOUND_FX::PAINT_USE, .upgradedSound = SOUND_FX::PAINT_UP_USE};
}

// Throws a bucket just for show. The targets are painted without waiting for it.
void YxItemPaint::SpawnPatterns()
{
    HbPatternPaintThrow::Throw(m_PrefabPaintThrow, *this, FromVehicle(), 0);
    Paint();
}

void YxItemPaint::Paint()
{
    bool hasFoundAny = false;
    for (const auto& target : m_ListVehicleTarget)
    {
        YxVehicleBase* const car = InRace(target);
        if (!car || car->IsInRush())
            continue;
        YxPatternPaint::Spawn(m_Upgraded ? m_PrefabPaintUpgrade : m_PrefabPaint, *this, *car);
        hasFoundAny = true;
    }
    // Reached with no targets, or when all of them were in a rush or out of the race. The user
    // then gets the failure event.
    if (!hasFoundAny && FromVehicle())
        FromVehicle()->Notify(YxVehicleEvent::Type::ITEM_ANI_RESULT_FAIL1);
}

bool YxItemPaint::Stop(YxVehicleBase& car)
{
    // Only tells the car that the ink is over. The splash itself isn't ended here.
    car.Notify(YxVehicleEvent::Type::ITEM_PAINT_CAMERA_PAINT_END);
    return false;
}
}    // namespace game
