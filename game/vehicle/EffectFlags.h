// What items, skills and track triggers do to a car. They set these fields, and the car reads them.
// Effects that several sources can cause at the same time are HeldFlags.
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
    // True if the car has a guard that also stops upgraded hammers.
    bool IsGuardUpgradItem() const
    {
        return m_OnItemEffectGuardUpgrade || m_OnItemEffectGodShield || m_OnItemEffectDragonRush ||
               m_OnTriggerRock;
    }
    // True if the car has any guard against attacks.
    bool IsGuardPattern() const
    {
        return IsGuardUpgradItem() || m_OnItemEffectGuard || m_OnItemEffectTeamShield ||
               m_OnItemEffectRemover || m_OnItemInvincibility;
    }
    bool IsGuardItem() const { return IsGuardPattern(); }
    bool IsInvincibilityPattern() const { return m_OnItemInvincibility; }
    // The chance in percent that the car's guard survives an attack, without passive skills.
    int GuardRate() const { return m_OnItemEffectGuardRateON ? m_OnItemEffectGuardRate : 0; }

    // --- items ---
    engine::HeldFlag m_OnItemEffectGuard;
    engine::HeldFlag m_OnItemEffectGuardUpgrade;
    engine::HeldFlag m_OnItemEffectGodShield;
    engine::HeldFlag m_OnItemEffectTeamShield;
    engine::HeldFlag m_OnItemEffectRemover;
    engine::HeldFlag m_OnItemEffectDragonRush;    // an item drives the car, or a skill protects it
    engine::HeldFlag m_OnItemInvincibility;
    engine::HeldFlag m_OnItemEffectRemoverUser;
    engine::HeldFlag m_OnItemEffectRemoverGod;    // the car attracts the opponents' aimed items
    engine::HeldFlag m_OnItemEffectMagnetRush;
    engine::HeldFlag m_OnItemEffectTaunt;
    engine::HeldFlag m_OnItemEffectPaint;
    engine::HeldFlag m_OnItemEffectSeal;    // the car can't use its items
    engine::HeldFlag m_bIsInvisible;

    // Set when the car's dragon rush ends, and cleared on the next stretch of road that isn't a
    // jump.
    bool m_OnPrevPlayedDragonRush = false;
    bool m_OnDefenseSuccessState = false;    // never set: nothing starts CoroutineDefenceSuccess
    bool m_OnItemBox = false;                // the car took an item box a moment ago
    bool m_OnWarp = false;                   // a gate has just moved the car
    // True while the car is stopped by an item's hit but can still be reset.
    bool is_item_hit = false;

    float m_ItemLastTimeAffected = 0;    // game time when an item last hit the car or wore off
    float m_fInvisibleDuration = 3;      // seconds
    engine::Handle<YxVehicleBase> m_SlipStreamSpinTarget;    // never read

    // A guard that may survive attacks.
    engine::HeldFlag m_OnItemEffectGuardRateON;
    // Chance in percent that the newest guard survives an attack.
    int m_OnItemEffectGuardRate = 0;

    // The active pattern of each kind. There is at most one.
    engine::Handle<ItemPattern> m_ItemAffectedGuard;
    engine::Handle<ItemPattern> m_ItemAffectedGodShield;
    engine::Handle<ItemPattern> m_ItemAffectedTeamShield;
    engine::Handle<ItemPattern> m_ItemAffectedRemover;
    engine::Handle<ItemPattern> m_ListItemAffectedPaint;

    // --- passive skills, for the whole race; rates are in percent ---
    bool m_OnItemEffectGuardRateONPass = false;
    int m_OnItemEffectGuardRatePass = 0;
    // How many attacks a shield survives regardless of its guard rate.
    int m_OnItemEffectGuardRatePassCount = 0;
    bool m_OnItemEffectReflect = false;    // never read
    int m_OnItemEffectRemeverRate = 0;     // chance of reflecting an attack; never read
    bool m_OnItemEffectUFOUpgrade = false;

    // Skills that change the sound of boosts.
    engine::HeldFlag m_OnSkillEffectDaegyoBoost;
    bool m_OnSkillEffectsogoySpeedup = false;    // changes the sound of the next boost

    // --- triggers ---
    engine::HeldFlag m_OnTriggerRock;
    // The sound of an object that the car hit. It is played with the car's reaction.
    bool m_OnTriggerColliderSoundReady = false;
    SOUND_FX m_TriggerColliderSound = SOUND_FX::NONE;

    // Set by the YxOtherRoadPlane that the car is in.
    int m_RoadInstanceID = 0;                // instance id of the YxOtherRoadPlane; 0 for none
    float m_fControlDownForce = 0;           // extra downward pull in the air, m/s²
    float m_DriftGaugeIncreasePerSec = 0;    // extra drift gauge per second while not drifting
    bool m_OnGaugeUpTrigger = false;         // true in an area that fills the drift gauge

    // A speed zone sets both flags of a pair when the car enters, and clears both when the car
    // leaves.
    bool m_bOnLimitedMaxSpeedTrigger = false;
    bool m_bOnLimitedMaxSpeedZone = false;
    bool m_bOnForcedMaxSpeedTrigger = false;
    bool m_bOnForcedMaxSpeedZone = false;
    float m_fLimitedMaxSpeed = 0;    // km/h
    float m_fForcedMaxSpeed = 0;     // km/h
    // Minimum speeds are only stored; they have no effect on the car.
    bool m_bOnLimitedMinSpeedTrigger = false;
    bool m_bOnLimitedMinSpeedZone = false;
    float m_fLimitedMinSpeed = 0;    // m/s
};
}    // namespace game
