// Lobs a ball of ice onto the road, where it freezes the cars that pass, even the user's and
// teammates'.
#pragma once

#include "game/items/ThrownItem.h"

namespace game
{
struct RoadPoint;

class YxItemIceBall : public ThrownItem, public IceBallValues
{
    COMPONENT(YxItemIceBall, ThrownItem)

public:
    void SpawnIceField(const RoadPoint& point, bool isUpgraded);
    void SpawnPoly(YxVehicleBase& car, const SharedPatternInfo& info);

protected:
    Traits ThrowTraits() const override;
    void SpawnPatterns() override;

private:
    Prefab m_PrefabIceThrow;
    Prefab m_PrefabIceField;
    Prefab m_PrefabIcePoly;
};
}    // namespace game
