/*
 * Creates the banana's patterns: one that carries the throw, with callbacks into this item, and
 * one that shows the stun on a car that was hit.
 */
#include "game/patterns/banana/YxItemBanana.h"

#include "game/patterns/banana/YxPatternBanana.h"

namespace game
{
DESCRIBE(YxItemBanana)

ThrownItem::Traits YxItemBanana::ThrowTraits() const
{
    return {.gesture = Gesture::Backward,
            .delay = GestureTime,
            .sound = SOUND_FX::BANANA_USE,
            .upgradedSound = SOUND_FX::BANANA_UP_USE};
}

void YxItemBanana::SpawnPatterns()
{
    // The null argument is the target: a dropped peel is not aimed at a car.
    YxPatternItemBase::Spawn_CallBack<YxPatternBanana_Throw>(
        m_PrefabThrow, FromVehicle(), nullptr, *this, {this, &YxItemBanana::Spawn},
        {this, &YxItemBanana::Activate_Items_Thrown_Back});
}

bool YxItemBanana::SpawnReaction(HitReaction reaction, YxVehicleBase& car, ItemPattern* cause,
                                 float seconds) const
{
    if (reaction != HitReaction::BananaStun)
        return false;
    YxPatternBananaStun::Spawn(m_PrefabStun, &car, cause);
    return true;
}
}    // namespace game
