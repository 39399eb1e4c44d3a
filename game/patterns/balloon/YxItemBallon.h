// Ties a balloon to its user's car. A car can have several.
#pragma once

#include "game/items/ThrownItem.h"

namespace game
{
class YxItemBallon : public ThrownItem
{
    COMPONENT(YxItemBallon, ThrownItem)

public:
    // Only tests call this. `itemParameters` say which hammers the balloon stops.
    void ExecuteByNetwork(YxVehicleBase* from, YxVehicleBase* target,
                          std::span<const float> itemParameters) override;

protected:
    Traits ThrowTraits() const override { return {.sound = SOUND_FX::BALLON}; }
    void SpawnPatterns() override { SpawnBalloon(FromVehicle(), {}); }

private:
    void SpawnBalloon(YxVehicleBase* car, std::span<const float> outcomes) const;

    static constexpr float m_BallonPercent = 0.5f;    // chance that the balloon stops a hammer
    static constexpr float m_BallonPercentUpgrade = 0.5f;

    Prefab m_PrefabBallon;
    Prefab m_PrefabBallonUpgrade;
    float m_BallonDuration = 15;    // seconds
    float m_BallonDurationUpgrade = 5;
};
}    // namespace game
