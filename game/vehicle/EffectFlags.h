// What items and the triggers of the track do to a car just now. They stand above the car, and set
// and clear these themselves; the car reads them.
#pragma once

#include "game/context/SoundFx.h"

namespace game
{
struct EffectFlags
{
    // Whether attacks pass by.
    bool IsGuardUpgradItem() const
    {
        return m_OnItemEffectGuardUpgrade || m_OnItemEffectGodShield || m_OnItemEffectDragonRush ||
               m_OnTriggerRock;
    }
    bool IsGuardPattern() const
    {
        return IsGuardUpgradItem() || m_OnItemEffectGuard || m_OnItemEffectTeamShield ||
               m_OnItemEffectRemover || m_OnItemInvincibility;
    }

    // --- items ---
    bool m_OnItemEffectGuard = false;
    bool m_OnItemEffectGuardUpgrade = false;
    bool m_OnItemEffectGodShield = false;
    bool m_OnItemEffectTeamShield = false;
    bool m_OnItemEffectRemover = false;
    bool m_OnItemEffectDragonRush = false;    // a rush drives the car
    bool m_OnPrevPlayedDragonRush = false;    // it has ended, and the car is still on a jump piece
    bool m_OnItemInvincibility = false;
    bool m_bIsInvisible = false;
    bool m_OnItemBox = false;    // took a box a moment ago
    bool m_OnWarp = false;       // a gate has just moved the car
    bool is_item_hit = false;    // an item holds the car; it may still be reset

    // The next boost sounds like theirs.
    bool m_OnSkillEffectDaegyoBoost = false;
    bool m_OnSkillEffectsogoySpeedup = false;

    // --- triggers ---
    bool m_OnTriggerRock = false;
    // Left by something that lay on the road, to be played with the car's reaction to it.
    bool m_OnTriggerColliderSoundReady = false;
    SOUND_FX m_TriggerColliderSound = SOUND_FX::NONE;

    // Of the road-property volume that the car is in.
    int m_RoadInstanceID = 0;
    float m_fControlDownForce = 0;           // more pull to the ground in the air, m/s²
    float m_DriftGaugeIncreasePerSec = 0;    // more of the gauge's slow filling

    // A trigger sets its flag together with the zone's; a zone without one lasts a step.
    bool m_bOnLimitedMaxSpeedTrigger = false;
    bool m_bOnLimitedMaxSpeedZone = false;
    bool m_bOnForcedMaxSpeedTrigger = false;
    bool m_bOnForcedMaxSpeedZone = false;
    float m_fLimitedMaxSpeed = 0;    // km/h
    float m_fForcedMaxSpeed = 0;     // km/h
};
}    // namespace game
