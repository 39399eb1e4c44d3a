// A marker that follows a car. At first only a warning sounds; then the marker is shown for a time.
// No item creates it.
#pragma once

#include "game/patterns/YxPatternItemBase.h"

namespace game
{
class HbPatternLockedOn : public YxPatternItemBase
{
    COMPONENT(HbPatternLockedOn, YxPatternItemBase)

public:
    static HbPatternLockedOn* Spawn(const Prefab& prefab, YxVehicleBase* car, float seconds);

protected:
    void Begin() override;
    engine::Routine ACTIVATE_BEFORE_STATE() override;
    engine::Routine ACTIVATE_STATE() override;
};
}    // namespace game
