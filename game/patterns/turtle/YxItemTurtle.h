// Sends a saucer to each of its targets, and turns the cars that it hits into turtles.
#pragma once

#include "game/items/ThrownItem.h"

namespace game
{
class YxItemTurtle : public ThrownItem, public TurtleValues
{
    COMPONENT(YxItemTurtle, ThrownItem)

public:
    void Spawn(const SharedPatternInfo& info) override;    // called when a saucer has ended

    Prefab m_PrefabUFO;
    Prefab m_PrefabTurtle;
    // The item never uses m_PrefabUFOUpgrade and m_PrefabTurtleUpgrade.
    Prefab m_PrefabUFOUpgrade;
    Prefab m_PrefabTurtleUpgrade;

protected:
    Traits ThrowTraits() const override;
    void SpawnPatterns() override;
};
}    // namespace game
