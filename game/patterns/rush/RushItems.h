// The three items that start a rush for their user.
#pragma once

#include "game/items/ThrownItem.h"

namespace game
{
class RushItem : public ThrownItem
{
    COMPONENT(RushItem, ThrownItem)

public:
    void CreateAllItemEffect() override { Run(CoroutineCreateItemEffect(m_Prefab)); }
    // Pushes another car aside: the nearer the car, the harder.
    void PlayVehicleForce(YxVehicleBase& car, const glm::vec3& direction, float metres) const;

protected:
    void SpawnPatterns() override;    // starts the rush; only drift and flight boosts continue
    virtual float PushOnOtherCars() const { return 500; }
};

class YxItemDragonRush : public RushItem, public DragonRushValues
{
    COMPONENT(YxItemDragonRush, RushItem)

protected:
    float PushOnOtherCars() const override { return m_OtherVehicleForce; }
};

class YxItemSonCloud : public RushItem
{
    COMPONENT(YxItemSonCloud, RushItem)
};

// Only works if there is a car ahead to charge at.
class YxItemLubuRush : public RushItem
{
    COMPONENT(YxItemLubuRush, RushItem)

public:
    void ActiveRush(const YxVehicleBase& aimedAt);
    void ActiveHit(YxVehicleBase& car, const SharedPatternInfo& info);

protected:
    Traits ThrowTraits() const override { return {.gesture = Gesture::Forward}; }
    void SpawnPatterns() override;
};
}    // namespace game
