// An aimed item that only checks whether its targets can be hit. Its user's driver shows
// disappointment if there are no targets, and for each target that can't be hit.
#pragma once

#include "game/items/ThrownItem.h"

namespace game
{
class TargetCheckingItem : public ThrownItem
{
    COMPONENT(TargetCheckingItem, ThrownItem)

public:
    void ExecuteByNetwork(YxVehicleBase* from, YxVehicleBase* target,
                          std::span<const float> itemParameters) override;

protected:
    Traits ThrowTraits() const override;
    void SpawnPatterns() override;

    // False for null. The local player can't be hit again for a moment after a hit.
    static bool CanBeStruck(const YxVehicleBase* car);

private:
    void Launch(const YxVehicleBase* target);
};
}    // namespace game
