#pragma once

#include "game/core/scene/Layers.h"
#include "game/patterns/families/YxPatternThrowBase.h"

namespace game
{
// The splash on one car. Notifies the car when the paint lands and when it has run off; the
// player's camera listens for that and shows the ink. Guards don't keep the paint off, only a rush
// does.
class YxPatternPaint : public YxPatternItemBase
{
    COMPONENT(YxPatternPaint, YxPatternItemBase)

public:
    static YxPatternPaint* Spawn(const Prefab& prefab, const YxItemBase& item,
                                 YxVehicleBase& target);

protected:
    void Begin() override;
    engine::Routine ACTIVATE_BEFORE_STATE() override;    // hidden, on its way
    engine::Routine ACTIVATE_STATE() override;
    void Frame(float seconds) override;

private:
    void TakeOver(YxVehicleBase& car);

    std::vector<LayerBackup> m_ListLayerBackup;
};

// Turns with its user, and is hidden once its clip is over.
class HbPatternPaintThrow : public YxPatternThrowBase
{
    COMPONENT(HbPatternPaintThrow, YxPatternThrowBase)

public:
    HbPatternPaintThrow() { m_TurnsWithUser = true; }

protected:
    void EndRide() override;
};
}    // namespace game
