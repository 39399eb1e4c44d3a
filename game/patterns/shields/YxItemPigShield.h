#pragma once

#include "game/items/ThrownItem.h"

namespace game
{
// Puts a pig shield around each of its targets.
class YxItemPigShield : public ThrownItem
{
    COMPONENT(YxItemPigShield, ThrownItem)

public:
    void Spawn(const SharedPatternInfo& info) override;    // called when the throw has ended

protected:
    Traits ThrowTraits() const override { return {.sound = SOUND_FX::PIGSHIELD_USE}; }
    void SpawnPatterns() override;
};

// Does nothing when used. Not available in races.
class YxItemShadowShield : public ThrownItem
{
    COMPONENT(YxItemShadowShield, ThrownItem)

public:
    using ThrownItem::Stop;
    void Stop(YxVehicleBase* painted);    // despite its name, wipes the paint off the car's camera

protected:
    void SpawnPatterns() override {}
};
}    // namespace game
