#pragma once

#include "game/patterns/families/Carrier.h"
#include "game/vehicle/EffectFlags.h"

namespace game
{
class YxPatternRemover_Throw : public Carrier
{
    COMPONENT(YxPatternRemover_Throw, Carrier)

protected:
    void Begin() override;
};

// Protects one car for a second. The user's own car then acts as a decoy for three seconds: it
// attracts aimed items and attacks on its whole team.
class YxPatternRemover_Hit : public YxPatternItemBase
{
    COMPONENT(YxPatternRemover_Hit, YxPatternItemBase)

protected:
    void Begin() override;
    engine::Routine ACTIVATE_STATE() override;

private:
    void ReplaceOlderRemover(YxVehicleBase& car);
    engine::Routine HoldFlag(engine::HeldFlag EffectFlags::*flag,
                             engine::Handle<engine::SceneObject> effect, float seconds);

    engine::Handle<engine::SceneObject> m_Effect;     // shown during the protection
    engine::Handle<engine::SceneObject> m_Effect2;    // shown while the car attracts attacks
    engine::Hold m_UserFlagHold;
    engine::Hold m_DecoyFlagHold;
};
}    // namespace game
