// Sends a bolt down on each of its targets.
#pragma once

#include "game/items/ThrownItem.h"

namespace game
{
class YxItemThunder : public ThrownItem, public ThunderValues
{
    COMPONENT(YxItemThunder, ThrownItem)

public:
    void Spawn(const SharedPatternInfo& info) override;
    bool SpawnReaction(HitReaction reaction, YxVehicleBase& car, ItemPattern* cause,
                       float seconds) const override;

protected:
    Traits ThrowTraits() const override;
    void SpawnPatterns() override;

private:
    Prefab m_PrefabUpgrade;
    Prefab m_PrefabPatternThunderUpgradeHit;
};
}    // namespace game
