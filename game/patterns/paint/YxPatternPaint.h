#pragma once

#include "game/core/scene/Layers.h"
#include "game/patterns/families/YxPatternThrowBase.h"

namespace game
{
// The splash on one car. Notifies the car when the paint lands and when it has run off; the
// player's camera listens and shows the ink. Only a rush protects a car from the paint; guards
// don't.
class YxPatternPaint : public YxPatternItemBase
{
    COMPONENT(YxPatternPaint, YxPatternItemBase)

public:
    static YxPatternPaint* Spawn(const Prefab& prefab, const YxItemBase& item,
                                 YxVehicleBase& target);

protected:
    void Begin() override;
    engine::Routine ACTIVATE_BEFORE_STATE() override;    // waits until the paint reaches the car
    engine::Routine ACTIVATE_STATE() override;
    void Frame(float seconds) override;

private:
    void ReplaceOlderPaint(YxVehicleBase& car);

    std::vector<LayerBackup> m_ListLayerBackup;
};

// The thrown bucket. It turns with its user, and is hidden when its clip has ended.
class HbPatternPaintThrow : public YxPatternThrowBase
{
    COMPONENT(HbPatternPaintThrow, YxPatternThrowBase)

public:
    HbPatternPaintThrow() { m_TurnsWithUser = true; }

protected:
    void EndRide() override;
};
}    // namespace game
