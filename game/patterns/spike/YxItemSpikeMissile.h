// Drops a spiked missile on the first car that the crosshairs have locked.
#pragma once

#include "game/patterns/missile/YxItemMissile.h"

namespace game
{
class YxItemSpikeMissile : public YxItemMissile
{
    COMPONENT(YxItemSpikeMissile, YxItemMissile)

public:
    // Called when the missile hits the car.
    void ActiveHit(YxVehicleBase& car, const SharedPatternInfo& info);
    void ClearAll() override;
    bool SpawnReaction(HitReaction reaction, YxVehicleBase& car, ItemPattern* cause,
                       float seconds) const override
    {
        return false;
    }

protected:
    Traits ThrowTraits() const override;
    int MaxVictims() const override { return 1; }
    void Launch(YxVehicleBase* target) override;
};
}    // namespace game
