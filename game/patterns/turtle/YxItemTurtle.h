// Sends a saucer to each of its targets. The cars that the saucers hit turn into turtles.
#pragma once

#include "game/items/ThrownItem.h"

namespace game
{
class YxItemTurtle : public ThrownItem, public TurtleValues
{
    COMPONENT(YxItemTurtle, ThrownItem)

public:
    // Called when a flying saucer disappears. If it has hit a car, turns that car into a turtle.
    void Spawn(const SharedPatternInfo& info) override;

    Prefab m_PrefabUFO;
    Prefab m_PrefabTurtle;
    // Both are unused.
    Prefab m_PrefabUFOUpgrade;
    Prefab m_PrefabTurtleUpgrade;

protected:
    Traits ThrowTraits() const override;
    void SpawnPatterns() override;
};
}    // namespace game
