// Notifies its target of the spin, then ends. The car itself does the turning.
#pragma once

#include "game/patterns/Steps.h"
#include "game/patterns/YxPatternItemBase.h"

namespace game
{
class HbPatternSlipstreamSpin : public YxPatternItemBase
{
    COMPONENT(HbPatternSlipstreamSpin, YxPatternItemBase)

public:
    static void Spawn(const Prefab& prefab, YxVehicleBase* user, YxVehicleBase* target);

protected:
    void Begin() override;
    engine::Routine ACTIVATE_STATE() override;

private:
    Effects m_Whirl;    // stays on the car that was hit
};
}    // namespace game
