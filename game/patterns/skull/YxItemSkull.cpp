/*
 * Spawns the patterns of the two skull items. The bomb item works in two rounds: SpawnPatterns
 * throws a bomb at each target, and each bomb later calls ActiveSkullBomb for every car that it
 * curses. The curse item spawns a single pattern on one target.
 */
#include "game/patterns/skull/YxItemSkull.h"

#include "game/patterns/Steps.h"
#include "game/patterns/skull/YxPatternSkull.h"
#include "game/vehicle/YxVehicleBase.h"

namespace game
{
DESCRIBE(YxItemSkullBomb, Prefab_SkullBomb, Prefab_SkullBombActive)
DESCRIBE(YxItemSkullCurse, PrefabSckullCurse)

ThrownItem::Traits YxItemSkullBomb::ThrowTraits() const
{
    return {.gesture = YxVehicleEvent::Type::ITEM_SKULL_BOMB,
            .delay = ThrowInterval(),
            .sound = SOUND_FX::SKULL_BOMB_USE,
            .playsSoundBeforeDelay = true};
}

void YxItemSkullBomb::SpawnPatterns()
{
    bool hasThrown = false;
    // One successful throw is enough to leave the end event to the bombs. If none succeeds, the
    // event must be sent here, or the user's aura would go on burning.
    for (const auto& car : m_ListVehicleTarget)
        if (YxPatternItemBase::Spawn<YxPatternSkullBomb>(Prefab_SkullBomb, FromVehicle(),
                                                         InRace(car), *this, {}))
            hasThrown = true;
    // Bombs send this event themselves.
    if (!hasThrown)
        FromVehicle()->Notify(YxVehicleEvent::Type::ITEM_SKULL_BOMB_END);
}

void YxItemSkullBomb::ActiveSkullBomb(YxVehicleBase& car, const SharedPatternInfo& info)
{
    YxPatternItemBase::Spawn<yxPatternSkullBombActive>(info, Prefab_SkullBombActive, FromVehicle(),
                                                       &car, {},
                                                       {this, &YxItemSkullBomb::Activate_Local});
}

ThrownItem::Traits YxItemSkullCurse::ThrowTraits() const
{
    return {.delay = ThrowInterval(),
            .sound = SOUND_FX::TURTLES_USE,
            .upgradedSound = SOUND_FX::TURTLES_UP_USE,
            .playsSoundBeforeDelay = true};
}

void YxItemSkullCurse::SpawnPatterns()
{
    Perform(CurseAtEndOfFrame());
}

engine::Routine YxItemSkullCurse::CurseAtEndOfFrame()
{
    // Both cars are read after this wait, not when the item is used, so a target set later in the
    // same frame still counts.
    co_await engine::EndOfFrame();
    YxPatternItemBase::Spawn_CallBack<yxPatternSkullCurse>(
        PrefabSckullCurse, FromVehicle(), TargetVehicle(), *this, {},
        {this, &YxItemSkullCurse::Activate_Local});
}
}    // namespace game
