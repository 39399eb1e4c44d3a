// The binding shot. It only tells its user when it misses: it throws no binder yet, and no race
// hands it out.
#pragma once

#include "game/items/ThrownItem.h"

namespace game
{
class YxItemBindTarget : public ThrownItem
{
    COMPONENT(YxItemBindTarget, ThrownItem)

public:
    void ExecuteByNetwork(YxVehicleBase* from, YxVehicleBase* target,
                          std::span<const float> buildupValues) override;

    Prefab m_PrefabBinder;

protected:
    Manner ThrowManner() const override;
    void SpawnPatterns() override;

    // The player is spared for a moment after a hit.
    static bool CanBeStruck(const YxVehicleBase* car);

private:
    void Launch(const YxVehicleBase* target);
};
}    // namespace game
