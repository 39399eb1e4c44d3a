/*
 * Tells from the car's effect flags whether a guard protects it, and whether that guard is of the
 * stronger kind.
 */
#include "game/vehicle/HeldItems.h"

namespace game
{
DESCRIBE(HeldItems)

bool HeldItems::IsGuardPattern() const
{
    return m_OnItemEffectGuard || m_OnItemEffectDragonRush || m_OnItemEffectGuardUpgrade ||
           m_OnItemEffectGodShield || m_OnItemEffectTeamShield || m_OnItemEffectRemover ||
           m_OnTriggerRock || m_OnItemInvincibility;
}

bool HeldItems::IsGuardUpgradItem() const
{
    // Each flag here also counts in IsGuardPattern; keep that true when adding one.
    return m_OnItemEffectGuardUpgrade || m_OnItemEffectGodShield || m_OnItemEffectDragonRush ||
           m_OnTriggerRock;
}
}    // namespace game
