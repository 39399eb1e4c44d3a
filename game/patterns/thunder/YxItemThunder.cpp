/*
 * Turns one thrown thunder item into a bolt for each target. SpawnPatterns launches a single
 * carrier and hands it Spawn as a callback; Spawn then goes through the target list and creates
 * plain or upgraded bolts. SpawnReaction supplies the hit that goes with the upgraded bolt.
 */
#include "game/patterns/thunder/YxItemThunder.h"

#include "game/patterns/Steps.h"
#include "game/patterns/thunder/HbPatternThunderUpgrade.h"

namespace game
{
DESCRIBE(YxItemThunder, m_PrefabUpgrade, m_PrefabPatternThunderUpgradeHit)

ThrownItem::Traits YxItemThunder::ThrowTraits() const
{
    return {.gesture = Gesture::Forward,
            .delay = GestureTime,
            .sound = SOUND_FX::THUNDERBOLT_USE,
            .upgradedSound = SOUND_FX::THUNDERBOLT_UP_USE,
            .playsSoundBeforeDelay = true};
}

void YxItemThunder::SpawnPatterns()
{
    YxPatternItemBase::Spawn<YxPatternThunderThrow>(m_PrefabThrow, FromVehicle(), TargetVehicle(),
                                                    *this, {this, &YxItemThunder::Spawn});
}

void YxItemThunder::Spawn(const SharedPatternInfo& info)
{
    ThrownItem::Spawn(info);
    // The upgrade flag comes from the shared info, so one throw yields bolts of one kind.
    for (const auto& car : m_ListVehicleTarget)
        if (info->m_Upgraded)
            // No activation callback, so that the effect in the table row doesn't start: the hit
            // itself stops the car.
            YxPatternItemBase::Spawn<HbPatternThunderUpgrade>(info, m_PrefabUpgrade, FromVehicle(),
                                                              InRace(car), {}, {});
        else
            YxPatternItemBase::Spawn<YxPatternThunder>(info, m_Prefab, FromVehicle(), InRace(car),
                                                       {}, {this, &YxItemThunder::Activate_Local});
}

bool YxItemThunder::SpawnReaction(HitReaction reaction, YxVehicleBase& car, ItemPattern* cause,
                                  float seconds) const
{
    if (reaction != HitReaction::ThunderUpgradeHit)
        return false;
    // Returns true even if no hit could be created: the result tells which reaction this item
    // handles, not whether spawning worked.
    HbPatternThunderUpgradeHit::Spawn(m_PrefabPatternThunderUpgradeHit, &car, seconds);
    return true;
}
}    // namespace game
