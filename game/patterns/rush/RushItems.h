// The three items that put a rush on their user.
#pragma once

#include "game/items/ThrownItem.h"

namespace game
{
class RushItem : public ThrownItem
{
    COMPONENT(RushItem, ThrownItem)

public:
    void CreateAllItemEffect() override { Run(CoroutineCreateItemEffect(m_Prefab)); }
    // Shoves another car aside: the nearer it is, the harder.
    void PlayVehicleForce(YxVehicleBase& car, const glm::vec3& direction, float metres) const;

protected:
    void SpawnPatterns() override;    // the user's boosts end, and its template's rush begins
    virtual float OtherVehicleForce() const { return 500; }
};

class YxItemDragonRush : public RushItem, public DragonRushValues
{
    COMPONENT(YxItemDragonRush, RushItem)

protected:
    float OtherVehicleForce() const override { return m_OtherVehicleForce; }
};

class YxItemSonCloud : public RushItem
{
    COMPONENT(YxItemSonCloud, RushItem)
};

// It needs a car ahead to charge at.
class YxItemLubuRush : public RushItem
{
    COMPONENT(YxItemLubuRush, RushItem)

public:
    void ActiveRush(const YxVehicleBase& aimedAt);
    void ActiveHit(YxVehicleBase& car, const SharedPatternInfo& info);

protected:
    Manner ThrowManner() const override { return {.gesture = Gesture::Forward}; }
    void SpawnPatterns() override;
};
}    // namespace game
