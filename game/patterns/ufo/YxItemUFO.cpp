/*
 * Throws a carrier at each car in the target list and, when a throw ends, spawns the saucer over
 * that carrier's target. SpawnPatterns() hands Spawn() to the carrier as its callback, and Spawn()
 * hands Activate_Local to the saucer. The gold item changes only the sounds, through OwnSounds().
 */
#include "game/patterns/ufo/YxItemUFO.h"

#include "game/patterns/Steps.h"
#include "game/patterns/ufo/YxPatternUFO.h"

namespace game
{
DESCRIBE(YxItemUFO)
DESCRIBE(YxItemUFOGold)

YxItemUFO::Sounds YxItemUFO::OwnSounds() const
{
    return {SOUND_FX::TURTLES_USE, SOUND_FX::TURTLES_FLY, SOUND_FX::TURTLES_ING};
}

YxItemUFO::Sounds YxItemUFOGold::OwnSounds() const
{
    return {SOUND_FX::TURTLES_UP_USE, SOUND_FX::TURTLES_UP_FLY, SOUND_FX::TURTLES_UP_ING};
}

ThrownItem::Traits YxItemUFO::ThrowTraits() const
{
    return {.gesture = Gesture::Forward,
            .delay = GestureTime,
            .sound = OwnSounds().use,
            .playsSoundBeforeDelay = true};
}

void YxItemUFO::SpawnPatterns()
{
    PlayForUser(OwnSounds().fly);
    for (const auto& car : m_ListVehicleTarget)
    {
        YxPatternItemBase::Spawn<YxPatternUFOThrow>(m_PrefabThrow, FromVehicle(), InRace(car),
                                                    *this, {this, &YxItemUFO::Spawn});
        PlayIfLocal(InRace(car), OwnSounds().approach);
    }
}

void YxItemUFO::Spawn(const SharedPatternInfo& info)
{
    ThrownItem::Spawn(info);
    // The target comes from the carrier, not from the list, because several carriers can be under
    // way at once. Without a carrier, no saucer is spawned.
    if (const ItemPattern* const carrier = info->m_PatternItemBase.Get())
        YxPatternItemBase::Spawn<YxPatternUFO>(info, m_Prefab, FromVehicle(),
                                               carrier->TargetVehicle(), {},
                                               {this, &YxItemUFO::Activate_Local});
}
}    // namespace game
