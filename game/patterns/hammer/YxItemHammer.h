// Throws a hammer at the nearest opponent ahead.
#pragma once

#include "game/items/ThrownItem.h"

namespace game
{
class YxItemHammer : public ThrownItem, public HammerValues
{
    COMPONENT(YxItemHammer, ThrownItem)

public:
    // The user's device picks the target for all devices.
    const CarList& SetListVehicleTarget() override;
    // itemParameters[1] is the `extraSpeedFraction` of YxPatternHammer::Throw.
    void ExecuteByNetwork(YxVehicleBase* from, YxVehicleBase* target,
                          std::span<const float> itemParameters) override;

protected:
    Traits ThrowTraits() const override;
    void SpawnPatterns() override { DelayedThrow(); }

private:
    YxVehicleBase* NextOpponentAhead() const;
    void DelayedThrow();
    void ThrowAt(YxVehicleBase& user, YxVehicleBase& target, float extraSpeedFraction) const;

    Prefab m_PrefabHammer;
    Prefab m_PrefabHammerUpgrade;
};
}    // namespace game
