// Spins the car whose slipstream the user is in. Not available in races.
#pragma once

#include "game/items/ThrownItem.h"

namespace game
{
class HbItemSlipstreamSpin : public ThrownItem
{
    COMPONENT(HbItemSlipstreamSpin, ThrownItem)

public:
    void ExecuteByNetwork(YxVehicleBase* from, YxVehicleBase* target,
                          std::span<const float> itemParameters) override;

protected:
    void SpawnPatterns() override;

private:
    Prefab m_PrefabSlipstreamSpin;
};
}    // namespace game
