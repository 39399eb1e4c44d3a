// The two skull items: the bomb, and the curse that a driver's follow-up skill adds to other
// attacks.
#pragma once

#include "game/items/ThrownItem.h"

namespace game
{
class YxItemSkullBomb : public ThrownItem
{
    COMPONENT(YxItemSkullBomb, ThrownItem)

public:
    // Puts the bomb's curse on the car.
    void ActiveSkullBomb(YxVehicleBase& car, const SharedPatternInfo& info);

protected:
    Traits ThrowTraits() const override;
    void SpawnPatterns() override;

private:
    Prefab Prefab_SkullBomb;
    Prefab Prefab_SkullBombActive;
};

// Curses only the victim of the attack that it follows.
class YxItemSkullCurse : public ThrownItem
{
    COMPONENT(YxItemSkullCurse, ThrownItem)

protected:
    Traits ThrowTraits() const override;
    void SpawnPatterns() override;

private:
    engine::Routine CurseAtEndOfFrame();

    Prefab PrefabSckullCurse;
};
}    // namespace game
