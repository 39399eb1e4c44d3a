// A pattern that protects its target, and that attacks wear down. Whether the car suffers an attack
// is the car's own decision; the shield only decides whether it lasts.
#pragma once

#include "game/patterns/YxPatternItemBase.h"

namespace game
{
class Shield : public YxPatternItemBase
{
    COMPONENT(Shield, YxPatternItemBase)

protected:
    void BecomeGuard();    // of the target, in place of the one that it wears

    void AddNotiDefecnce();    // only where the effect of its row is a shield
    void DestroyNotiDefecnce() { StopListening(); }

private:
    void OnNotiDefence(const YxVehicleNotify& notification) override;
    void EventDefence(YxVehicleBase& car, YxVehicleEvent::Type hit, const Packet_SkillUse& use);
    void Flash() const;

    int GuardCount = 0;    // hits at or above the car's rate that it still survives
};
}    // namespace game
