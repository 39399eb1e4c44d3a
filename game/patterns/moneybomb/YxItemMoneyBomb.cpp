/*
 * Throws in two stages: SpawnPatterns() starts a throw with the user as both thrower and target,
 * and hands it Spawn() as a callback, which then starts another throw for each listed car.
 */
#include "game/patterns/moneybomb/YxItemMoneyBomb.h"

#include "game/patterns/Steps.h"
#include "game/patterns/moneybomb/YxPatternMoneyBomb_Throw.h"

namespace game
{
DESCRIBE(YxItemMoneyBomb)

ThrownItem::Traits YxItemMoneyBomb::ThrowTraits() const
{
    return {.gesture = Gesture::Backward, .delay = GestureTime, .sound = SOUND_FX::GOLDENBOMB_USE};
}

void YxItemMoneyBomb::SpawnPatterns()
{
    YxPatternItemBase::Spawn_CallBack<YxPatternMoneyBomb_Throw>(
        m_PrefabThrow, FromVehicle(), FromVehicle(), *this, {this, &YxItemMoneyBomb::Spawn},
        {this, &YxItemMoneyBomb::Activate_Items_Thrown_Back});
}

void YxItemMoneyBomb::Spawn(const SharedPatternInfo& info)
{
    MultiThrowItem::Spawn(info);
    // A car that is no longer in the race is passed on as null.
    for (const auto& car : m_ListVehicleTarget)
        YxPatternItemBase::Spawn<YxPatternMoneyBomb_Throw>(info, m_PrefabThrow, InRace(car));
}
}    // namespace game
