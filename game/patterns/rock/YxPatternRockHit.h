// Flattens and holds a car that a rock has run over. Nothing else can hit it meanwhile, and nothing
// cancels this.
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
    FlattenParam m_Spring;    // the rock's
};
}    // namespace game
