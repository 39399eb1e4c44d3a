// Puts a bubble around each of its targets.
#pragma once

#include "game/items/ThrownItem.h"

namespace game
{
class YxItemGuard : public ThrownItem
{
    COMPONENT(YxItemGuard, ThrownItem)

public:
    void Activate(const SharedPatternInfo& info) override;

protected:
    void SpawnPatterns() override;
};
}    // namespace game
