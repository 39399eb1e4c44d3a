// Protects its targets for a moment. The user then attracts aimed items and attacks on the whole
// team.
#pragma once

#include "game/items/ThrownItem.h"

namespace game
{
class YxItemRemover : public ThrownItem
{
    COMPONENT(YxItemRemover, ThrownItem)

public:
    void Spawn(const SharedPatternInfo& info) override;    // called when the throw has ended

protected:
    Traits ThrowTraits() const override { return {.delay = ThrowInterval()}; }
    void SpawnPatterns() override;

private:
    Prefab m_PrefabRemover_Throw;
    Prefab m_PrefabRemover_Hit;
};
}    // namespace game
