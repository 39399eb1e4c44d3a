// Locks the item slots of all opponents for a time.
#pragma once

#include "game/items/ThrownItem.h"

namespace game
{
class YxItemSeal : public ThrownItem
{
    COMPONENT(YxItemSeal, ThrownItem)

public:
    void Seal();
    void SpawnNetwork(YxVehicleBase& target, YxVehicleBase* from);
    using ThrownItem::Stop;
    // Ends the seal on this car. Returns false if the item has no seal on any car.
    bool Stop(const YxVehicleBase* sealed);
    void CreateAllItemEffect() override;
    // Called when the seals should appear.
    void Spawn(const SharedPatternInfo& info) override { Seal(); }

    float m_SealTime = 5;    // seconds

protected:
    Traits ThrowTraits() const override;
    void SpawnPatterns() override;

private:
    Prefab m_PrefabSeal;
    Prefab m_PrefabSealThrow;
    float m_LatencySeal = 1.5f;    // seconds from the end of the throw until the seals appear
};
}    // namespace game
