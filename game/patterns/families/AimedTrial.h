// An aimed item that only tries its targets, and tells its user of each that it would miss.
#pragma once

#include "game/items/ThrownItem.h"

namespace game
{
class AimedTrial : public ThrownItem
{
    COMPONENT(AimedTrial, ThrownItem)

public:
    void ExecuteByNetwork(YxVehicleBase* from, YxVehicleBase* target,
                          std::span<const float> buildupValues) override;

protected:
    Manner ThrowManner() const override;
    void SpawnPatterns() override;

    // The player is spared for a moment after a hit.
    static bool CanBeStruck(const YxVehicleBase* car);

private:
    void Launch(const YxVehicleBase* target);
};
}    // namespace game
