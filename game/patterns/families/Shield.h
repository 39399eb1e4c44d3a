// A pattern that protects its target until attacks have worn it down. The car itself decides
// whether an attack affects it; the shield only decides whether the shield lasts.
#pragma once

#include "game/patterns/YxPatternItemBase.h"

namespace game
{
class Shield : public YxPatternItemBase
{
    COMPONENT(Shield, YxPatternItemBase)

protected:
    void BecomeGuard();    // replaces the target's current guard

    void AddNotiDefecnce();    // starts counting attacks, if the item's effect is a shield
    void DestroyNotiDefecnce() { StopListening(); }

private:
    void OnNotiDefence(const YxVehicleNotify& notification) override;
    void EventDefence(YxVehicleBase& car, YxVehicleEvent::Type hit, const Packet_SkillUse& use);
    void Flash() const;

    // Hits with a random Rate below the guard rate never end the shield. This is how many other
    // hits the shield survives.
    int GuardCount = 0;
};
}    // namespace game
