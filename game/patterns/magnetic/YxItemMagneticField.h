// Builds up a field around its user that puts a magnet on every car it touches.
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
