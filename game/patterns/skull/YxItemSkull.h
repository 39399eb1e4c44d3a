// The two items of the skull: the bomb, and the curse with which a driver follows up his hits.
#pragma once

#include "game/items/ThrownItem.h"

namespace game
{
class YxItemSkullBomb : public ThrownItem
{
    COMPONENT(YxItemSkullBomb, ThrownItem)

public:
    void ActiveSkullBomb(YxVehicleBase& car, const SharedPatternInfo& info);    // curses it

protected:
    Manner ThrowManner() const override;
    void SpawnPatterns() override;

private:
    Prefab Prefab_SkullBomb;
    Prefab Prefab_SkullBombActive;
};

// It curses the one car that it is used on, and chooses none itself.
class YxItemSkullCurse : public ThrownItem
{
    COMPONENT(YxItemSkullCurse, ThrownItem)

protected:
    Manner ThrowManner() const override;
    void SpawnPatterns() override;

private:
    engine::Routine CurseAtEndOfFrame();

    Prefab PrefabSckullCurse;
};
}    // namespace game
