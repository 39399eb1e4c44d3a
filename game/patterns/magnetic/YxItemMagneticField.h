// Builds up a magnetic field around its user. The field puts magnets on the cars that it touches.
#pragma once

#include "game/items/ThrownItem.h"

namespace game
{
class YxItemMagneticField : public ThrownItem
{
    COMPONENT(YxItemMagneticField, ThrownItem)

public:
    void SpawnMagnetic(YxVehicleBase& car, const SharedPatternInfo& info);

protected:
    Traits ThrowTraits() const override;
    void SpawnPatterns() override;

private:
    Prefab m_PrefabMagneticField;
    Prefab m_PrefabMagnetic;
};
}    // namespace game
