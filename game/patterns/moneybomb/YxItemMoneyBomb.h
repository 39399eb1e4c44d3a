// Drops a mine behind its user, and one at each target.
#pragma once

#include "game/items/ThrownItem.h"

namespace game
{
class YxItemMoneyBomb : public MultiThrowItem
{
    COMPONENT(YxItemMoneyBomb, MultiThrowItem)

public:
    void Spawn(const SharedPatternInfo& info) override;

protected:
    Traits ThrowTraits() const override;
    void SpawnPatterns() override;
};
}    // namespace game
