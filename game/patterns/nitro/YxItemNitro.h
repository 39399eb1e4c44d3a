// Speeds up its targets immediately. It needs no pattern, as the karts' own flames show the boost.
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
