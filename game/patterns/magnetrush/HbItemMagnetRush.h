// Holds the magnet's template but doesn't throw it. Not available in races.
#pragma once

#include "game/patterns/families/AimedTrial.h"

namespace game
{
class HbItemMagnetRush : public AimedTrial
{
    COMPONENT(HbItemMagnetRush, AimedTrial)

public:
    void ExecuteByNetwork(YxVehicleBase* from, YxVehicleBase* target,
                          std::span<const float> buildupValues) override;

    Prefab m_PrefabMagnetRush;
};
}    // namespace game
