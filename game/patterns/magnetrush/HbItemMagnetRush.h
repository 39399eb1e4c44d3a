// Holds the magnet's template but doesn't throw it. Not available in races.
#pragma once

#include "game/patterns/families/AimTestItem.h"

namespace game
{
class HbItemMagnetRush : public AimTestItem
{
    COMPONENT(HbItemMagnetRush, AimTestItem)

public:
    void ExecuteByNetwork(YxVehicleBase* from, YxVehicleBase* target,
                          std::span<const float> itemParameters) override;

    Prefab m_PrefabMagnetRush;
};
}    // namespace game
