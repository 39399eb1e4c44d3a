// Sends a saucer to each of its targets, and turns whom they strike into turtles.
#pragma once

#include "game/items/ThrownItem.h"

namespace game
{
class YxItemTurtle : public ThrownItem, public TurtleValues
{
    COMPONENT(YxItemTurtle, ThrownItem)

public:
    void Spawn(const SharedPatternInfo& info) override;    // at a saucer's end

    Prefab m_PrefabUFO;
    Prefab m_PrefabTurtle;
    Prefab m_PrefabUFOUpgrade;    // the item never throws these two
    Prefab m_PrefabTurtleUpgrade;

protected:
    Manner ThrowManner() const override;
    void SpawnPatterns() override;
};
}    // namespace game
