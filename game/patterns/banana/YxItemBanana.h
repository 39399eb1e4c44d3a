// Drops a peel behind its user.
#pragma once

#include "game/items/ThrownItem.h"

namespace game
{
class YxItemBanana : public MultiThrowItem, public BananaValues
{
    COMPONENT(YxItemBanana, MultiThrowItem)

public:
    // Returns true for HitReaction::BananaStun and false for other reactions, which spawn nothing.
    // The seconds argument has no influence on the stun.
    bool SpawnReaction(HitReaction reaction, YxVehicleBase& car, ItemPattern* cause,
                       float seconds) const override;

protected:
    Traits ThrowTraits() const override;
    void SpawnPatterns() override;
};
}    // namespace game
