// Speeds its targets up at once. It needs no pattern: the karts' own flames show it.
#pragma once

#include "game/items/ThrownItem.h"

namespace game
{
class YxItemNitro : public ThrownItem, public NitroValues
{
    COMPONENT(YxItemNitro, ThrownItem)

protected:
    void SpawnPatterns() override;
};
}    // namespace game
