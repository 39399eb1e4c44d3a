// An item that boosts each of its targets, in a whirl of petals.
#pragma once

#include "game/items/ThrownItem.h"
#include "game/patterns/YxPatternItemBase.h"

namespace game
{
class YxItemDaqiaoBooster : public ThrownItem
{
    COMPONENT(YxItemDaqiaoBooster, ThrownItem)

protected:
    void SpawnPatterns() override;
};

// Shows petals at the car and changes the sound of its boosts. The speed-up itself comes from the
// item's table row.
class YxPatternDaqiaoBooster : public YxPatternItemBase
{
    COMPONENT(YxPatternDaqiaoBooster, YxPatternItemBase)

protected:
    void Begin() override;
    engine::Routine ACTIVATE_STATE() override;
    engine::Routine DISAPEAR_STATE() override;

private:
    std::vector<engine::Handle<engine::SceneObject>> m_particleObj;
    engine::Hold m_SoundOfBoosts;
};
}    // namespace game
