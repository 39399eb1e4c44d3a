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

// A second of protection for one car; and if that is the user's, three in which it is the decoy.
class YxPatternRemover_Hit : public YxPatternItemBase
{
    COMPONENT(YxPatternRemover_Hit, YxPatternItemBase)

protected:
    void Begin() override;
    engine::Routine ACTIVATE_STATE() override;

private:
    void TakeOver(YxVehicleBase& car);
    engine::Routine Keep(engine::HeldFlag EffectFlags::*flag,
                         engine::Handle<engine::SceneObject> effect, float seconds);

    engine::Handle<engine::SceneObject> m_Effect;     // of the protection
    engine::Handle<engine::SceneObject> m_Effect2;    // of the decoy
    engine::Hold m_User;
    engine::Hold m_Decoy;
};
}    // namespace game
