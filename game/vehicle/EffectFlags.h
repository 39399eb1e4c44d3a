// What items and the triggers of the track do to a car just now. They stand above the car, and
// write this themselves; the car reads it. What lasts and may come from several at once is held.
#pragma once

#include "engine/base/Hold.h"
#include "engine/base/Thing.h"
#include "game/context/SoundFx.h"

namespace game
{
class ItemPattern;
class YxVehicleBase;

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
    bool IsGuardItem() const { return IsGuardPattern(); }
    bool IsInvincibilityPattern() const { return m_OnItemInvincibility; }
    // How strong an attack its guard survives, in percent; 0: none.
    int GuardRate() const { return m_OnItemEffectGuardRateON ? m_OnItemEffectGuardRate : 0; }

    // --- items ---
    engine::HeldFlag m_OnItemEffectGuard;
    engine::HeldFlag m_OnItemEffectGuardUpgrade;
    engine::HeldFlag m_OnItemEffectGodShield;
    engine::HeldFlag m_OnItemEffectTeamShield;
    engine::HeldFlag m_OnItemEffectRemover;
    engine::HeldFlag m_OnItemEffectDragonRush;    // a rush drives the car
    engine::HeldFlag m_OnItemInvincibility;
    engine::HeldFlag m_OnItemEffectRemoverUser;
    engine::HeldFlag m_OnItemEffectRemoverGod;    // it draws every aimed item
    engine::HeldFlag m_OnItemEffectMagnetRush;
    engine::HeldFlag m_OnItemEffectTaunt;
    engine::HeldFlag m_OnItemEffectPaint;
    engine::HeldFlag m_OnItemEffectSeal;    // it can't use its items
    engine::HeldFlag m_bIsInvisible;

    bool m_OnPrevPlayedDragonRush = false;    // it has ended, and the car is still on a jump piece
    bool m_OnDefenseSuccessState = false;     // it has warded off an attack a moment ago
    bool m_OnItemBox = false;                 // took a box a moment ago
    bool m_OnWarp = false;                    // a gate has just moved the car
    bool is_item_hit = false;                 // an item holds the car; it may still be reset

    float m_ItemLastTimeAffected = 0;    // game time at which the last effect on it ended
    float m_fInvisibleDuration = 3;      // seconds
    engine::Handle<YxVehicleBase> m_SlipStreamSpinTarget;

    // A guard that blocks only so many percent of the attacks.
    engine::HeldFlag m_OnItemEffectGuardRateON;
    int m_OnItemEffectGuardRate = 0;    // the newest one's

    // The one pattern of its kind that is on the car.
    engine::Handle<ItemPattern> m_ItemAffectedGuard;
    engine::Handle<ItemPattern> m_ItemAffectedGodShield;
    engine::Handle<ItemPattern> m_ItemAffectedTeamShield;
    engine::Handle<ItemPattern> m_ItemAffectedRemover;
    engine::Handle<ItemPattern> m_ListItemAffectedPaint;

    // --- passive skills, for the whole race; rates are percent ---
    bool m_OnItemEffectGuardRateONPass = false;
    int m_OnItemEffectGuardRatePass = 0;
    int m_OnItemEffectGuardRatePassCount = 0;    // blocks that are left
    bool m_OnItemEffectReflect = false;
    int m_OnItemEffectRemeverRate = 0;    // of that reflection
    bool m_OnItemEffectUFOUpgrade = false;

    // Boosts sound like theirs: while it lasts, and the next one alone.
    engine::HeldFlag m_OnSkillEffectDaegyoBoost;
    bool m_OnSkillEffectsogoySpeedup = false;

    // --- triggers ---
    engine::HeldFlag m_OnTriggerRock;
    // Left by something that lay on the road, to be played with the car's reaction to it.
    bool m_OnTriggerColliderSoundReady = false;
    SOUND_FX m_TriggerColliderSound = SOUND_FX::NONE;

    // Of the road-property volume that the car is in.
    int m_RoadInstanceID = 0;
    float m_fControlDownForce = 0;           // more pull to the ground in the air, m/s²
    float m_DriftGaugeIncreasePerSec = 0;    // more of the gauge's slow filling
    bool m_OnGaugeUpTrigger = false;         // it is one that fills the gauge

    // A trigger sets its flag together with the zone's; a zone without one lasts a step.
    bool m_bOnLimitedMaxSpeedTrigger = false;
    bool m_bOnLimitedMaxSpeedZone = false;
    bool m_bOnForcedMaxSpeedTrigger = false;
    bool m_bOnForcedMaxSpeedZone = false;
    float m_fLimitedMaxSpeed = 0;    // km/h
    float m_fForcedMaxSpeed = 0;     // km/h
    // A speed floor is only noted: it doesn't act on the car.
    bool m_bOnLimitedMinSpeedTrigger = false;
    bool m_bOnLimitedMinSpeedZone = false;
    float m_fLimitedMinSpeed = 0;    // m/s
};
}    // namespace game
