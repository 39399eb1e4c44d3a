// Flattens and holds a car that a rock has run over. Until the pattern ends, the car counts as
// guarded, and only another rock can replace the pattern.
#pragma once

#include "game/patterns/YxPatternItemBase.h"
#include "game/vehicle/items/Flatten.h"

namespace game
{
class HbTriggerRock;

class YxPatternRockHit : public YxPatternItemBase
{
    COMPONENT(YxPatternRockHit, YxPatternItemBase)

public:
    static void Spawn(const Prefab& prefab, YxVehicleBase* car, HbTriggerRock& rock);

protected:
    void Begin() override;
    engine::Routine ACTIVATE_STATE() override;

private:
    FlattenParam m_FlattenParam;    // copied from the rock
};
}    // namespace game
