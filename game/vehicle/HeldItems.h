// The items in the car's two slots, and what items do to it now. Items themselves stand above the
// car.
#pragma once

#include "game/vehicle/VehicleTopic.h"

namespace game
{
class HeldItems : public VehicleTopic
{
    GROUP(HeldItems)

public:
    using VehicleTopic::VehicleTopic;

    // Whether attacks pass by.
    bool IsGuardPattern() const;
    bool IsGuardItem() const { return IsGuardPattern(); }
    bool IsGuardUpgradItem() const;
    bool IsInvincibilityPattern() const { return m_OnItemInvincibility; }

    bool m_OnItemEffectGuard = false;
    bool m_OnItemEffectGuardUpgrade = false;
    bool m_OnItemEffectGodShield = false;
    bool m_OnItemEffectTeamShield = false;
    bool m_OnItemEffectRemover = false;
    bool m_OnItemEffectDragonRush = false;    // a rush drives the car
    bool m_OnPrevPlayedDragonRush = false;
    bool m_OnItemInvincibility = false;
    bool m_OnTriggerRock = false;
    bool m_bIsInvisible = false;
    bool m_OnItemBox = false;    // took a box a moment ago
};
}    // namespace game
