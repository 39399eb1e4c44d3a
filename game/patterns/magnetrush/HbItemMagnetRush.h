// Holds the magnet's template but doesn't throw it. Not available in races.
#pragma once

#include "game/patterns/families/TargetCheckingItem.h"

namespace game
{
class HbItemMagnetRush : public TargetCheckingItem
{
    COMPONENT(HbItemMagnetRush, TargetCheckingItem)

public:
    void ExecuteByNetwork(YxVehicleBase* from, YxVehicleBase* target,
                          std::span<const float> itemParameters) override;

    Prefab m_PrefabMagnetRush;
};
}    // namespace game
