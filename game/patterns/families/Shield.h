// A pattern that protects its target for a time, or until attacks have worn the shield down. The
// car itself decides whether an attack affects it; this class only decides which attack ends the
// shield.
#pragma once

#include "game/patterns/YxPatternItemBase.h"

namespace game
{
class Shield : public YxPatternItemBase
{
    COMPONENT(Shield, YxPatternItemBase)

protected:
    void BecomeGuard();    // ends and replaces the target's m_ItemAffectedGuard

    void AddNotiDefecnce();    // starts counting attacks, if the item's effect is a shield
    void DestroyNotiDefecnce() { StopListening(); }

private:
    void OnNotiDefence(const YxVehicleNotify& notification) override;
    void EventDefence(YxVehicleBase& car, YxVehicleEvent::Type hit, const Packet_SkillUse& use);
    void Flash() const;

    // How many more hits the shield survives. A hit doesn't count if its random number, Rate, is
    // below the guard rate.
    int GuardCount = 0;
};
}    // namespace game
