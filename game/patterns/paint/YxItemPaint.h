// Splashes paint over its targets, and over the screen if the local player is one of them.
#pragma once

#include "game/items/ThrownItem.h"

namespace game
{
class YxItemPaint : public ThrownItem, public PaintValues
{
    COMPONENT(YxItemPaint, ThrownItem)

public:
    void Paint();    // paints all targets, except cars in a rush
    bool Stop(YxVehicleBase& car) override;

protected:
    Traits ThrowTraits() const override;
    void SpawnPatterns() override;

private:
    Prefab m_PrefabPaint;
    Prefab m_PrefabPaintUpgrade;
    Prefab m_PrefabPaintThrow;
};
}    // namespace game
