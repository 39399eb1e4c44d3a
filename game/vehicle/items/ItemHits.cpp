/*
 * Carries out what an attack does to the car that it strikes, and what happens when the car wards
 * it off. React finds the event's row in Attacks, ends drift and boosts if the row says so, and
 * calls the row's reaction. The reactions show a pattern, stop, slow or spin the car, and keep
 * camera shake and sound for the local car. Routines hold the matching flags in m_Effects for a
 * limited time, so other code can tell what state the car is in.
 */
#include "game/vehicle/items/ItemHits.h"

#include "engine/object/World.h"
#include "game/context/YxGameGlobals.h"
#include "game/core/motion/Chance.h"
#include "game/data/tables/TagSkill.h"
#include "game/vehicle/CarEvents.h"
#include "game/vehicle/YxVehicleBase.h"
#include "game/vehicle/items/Attacks.h"
#include "game/vehicle/items/CarSkills.h"
#include "game/vehicle/items/HeldItem.h"
#include "game/vehicle/items/ItemPattern.h"
#include "game/vehicle/items/ItemValues.h"
#include "game/vehicle/tuning/PartsFunc.h"

namespace game
{
DESCRIBE(ItemHits, m_SpinVelocity, m_SpinAngle, CoroutineFlagItemHit, CoroutineSlipstreamSpinHitted,
         CoroutineDefenceSuccess, CoroutineFlagItemPaint, CoroutineFlagItemDragon,
         CoroutineFlagItemSeal)

namespace
{
constexpr float ExtraHitTime = 1;    // seconds that a hit lasts longer than the item's effect

void ShowReaction(HitReaction kind, YxVehicleBase& car, ItemPattern* cause, float seconds)
{
    // Without an item pool the hit still takes effect, only its pattern is left out.
    if (YxGameGlobals::m_ScriptItemPool)
        YxGameGlobals::m_ScriptItemPool->SpawnReaction(kind, car, cause, seconds);
}
}    // namespace

// --- defence ---

bool ItemHits::TryDefend(ItemPattern& pattern)
{
    eRecievePass answer = eRecievePass::None;
    const Packet_SkillUse* const use = pattern.PacketSkillUse();
    const Packet_SkillUse::TargetInfo* const entry = use ? use->Find(m_Car.m_PlayerSlot) : nullptr;
    // A Reflect entry in the attack's packet comes first and needs no active guard. Otherwise a
    // guard or invisibility blocks the attack. The pattern is told the answer in each case, even
    // None.
    if (entry && entry->typeRecieveActing == eRecievePass::Reflect)
        answer = PassiveActing(eRecievePass::Reflect);
    else if (m_Car.m_Effects.IsGuardPattern() || m_Car.m_Effects.m_bIsInvisible)
        answer = eRecievePass::Shield_Defence_Block;
    pattern.SetIsItemDeffence(answer);
    return answer != eRecievePass::None;
}

ItemHits::eRecievePass ItemHits::PassiveActing(eRecievePass status)
{
    // Returns the status unchanged; only Reflect has a visible effect here.
    if (status == eRecievePass::Reflect)
        m_Car.Looks().StartReflectShader();
    return status;
}

void ItemHits::SendNotiDefenceSuccess()
{
    m_Car.Notify(Event::ITEM_ANI_RESULT_GUARD_SUCCESS);
    m_Car.Notify(Event::ITEM_DEFENSE_EFFECT);
    if (m_Car.IsVehicleLocal())
        DefenceMessage.Send();
    else
        OtherCarDefended.Send(m_Car.m_PlayerSlot);
}

bool ItemHits::CheckSnowFightPassive()
{
    const PartsSkills* const parts = m_Car.m_PartsSkill.Get();
    const float percent =
        parts ? parts->GetPartsFunctionValue(PARTS_FUNC::SNOWBALL_FIGHT_MASTER_PASSIVE) : 0;
    // Rounds up, so that a small chance never becomes zero: 0.3 counts as 1 percent, 12.3 as 13,
    // and anything above 100 as 100. Without the skill, no random number is drawn.
    if (percent <= 0 || !RandomPercent(int(std::ceil(std::min(percent, 100.0f)))))
        return false;
    m_Car.m_Performance.AddToSkillDialogList(PARTS_FUNC::NONE);
    m_Car.m_Boosts.ActiveGreenBooster();
    return true;
}

// --- hits ---

void ItemHits::React(YxVehicleEvent::Type event, ItemPattern* cause)
{
    const AttackRow* const attack = AttackOf(event);
    if (!attack)
        return;
    // Independent of the reaction: a row such as ITEM_UFO_HITTED has none, and only ends the drift
    // and boosts here.
    if (attack->endsBoosts)
    {
        m_Car.m_Drift.ResetDrift();
        m_Car.m_Boosts.AllCancelSpeedUp();
    }
    // An effect of 2 s gives the reaction 3 s. A row without a duration, such as the hammer's,
    // gives 1 s. The duration is read through its pointer at the moment of the hit.
    if (attack->reaction)
        (this->*attack->reaction)(cause, (attack->effectSeconds ? *attack->effectSeconds : 0) +
                                             ExtraHitTime);
}

// Finds the pattern that caused a reported hit, by offering the hit to each one from the nearest
// outward until one claims it. As they are sorted, the first one beyond the limit ends the search:
// with patterns at 5, 20 and 70 m, only the first two are asked.
void ItemHits::AttributeRemoteHit(Event shownEvent)
{
    // In metres. The hit is reported late, so the car may have moved on.
    constexpr float MaxClaimDistance = 60;
    const auto distance = [this](const ItemPattern* each)
    { return engine::Distance(each->Object().Position(), m_Car.BodyPosition()); };
    std::vector<ItemPattern*> patterns = engine::World::Get().FindComponents<ItemPattern>();
    std::ranges::sort(patterns, {}, distance);
    for (ItemPattern* const each : patterns)
        if (distance(each) > MaxClaimDistance || each->ClaimHit(m_Car, shownEvent))
            return;
}

void ItemHits::ShakeCamera(bool isUpgraded, float seconds) const
{
    using Hit = HitValues;
    if (!m_Car.IsVehicleLocal())
        return;
    RaceCamera& camera = YxGameGlobals::Camera();
    if (isUpgraded)
        camera.Shake(Hit::m_CamShakeStrUpgrade, Hit::m_CamShakeMinDirUpgrade,
                     Hit::m_CamShakeMaxDirUpgrade, seconds);
    else
        camera.Shake(Hit::m_CamShakeStr, Hit::m_CamShakeMinDir, Hit::m_CamShakeMaxDir, seconds);
}

void ItemHits::ITEM_MISSILE_HITTED(ItemPattern* cause, float seconds)
{
    ShowReaction(HitReaction::MissileHit, m_Car, cause, seconds);
    // Restart drops the routine of an earlier hit, which would otherwise clear the flag in the
    // middle of this one.
    m_Car.Restart(&ItemHits::CoroutineFlagItemHit, seconds);
    m_Car.m_Stops.CoroutineStop(seconds);
    if (m_Car.IsVehicleLocal())
    {
        ShakeCamera(false);
        m_Car.m_SlowDowns.ItemSlowEffectClear(seconds);
        YxGameGlobals::Sound().PlaySoundFx(SOUND_FX::MISSILE_EXPLOSION);
    }
    m_Car.m_PassThrough.StartIgnoreCollision(m_Car, seconds);
}

// Sets is_item_hit for the duration of a hit. Stops::CommandStop also clears it, unless the stop is
// cancelled.
engine::Routine ItemHits::CoroutineFlagItemHit(float seconds)
{
    m_Car.m_Effects.is_item_hit = true;
    // Lasts slightly longer than the hit itself: 3.1 s for a hit of 3 s.
    co_await engine::Seconds(seconds + 0.1f);
    m_Car.m_Effects.is_item_hit = false;
}

// If the car has blocked the hammer, `cause` is null.
void ItemHits::ITEM_HAMMER_HITTED(ItemPattern* cause, float)
{
    if (cause)
        m_Car.m_Collisions.CollisionObjectProcess(Event::ITEM_HAMMER_HITTED, 0);
}

void ItemHits::ITEM_HAMMER_UPGRADE_HITTED(ItemPattern* cause, float)
{
    if (cause)
        m_Car.m_Collisions.CollisionObjectProcess(Event::ITEM_HAMMER_UPGRADE_HITTED, 0);
}

void ItemHits::ITEM_BANANA_COLLIDE(ItemPattern* cause, float seconds)
{
    // Each check below narrows the circle: the pattern appears for every struck car, the animation
    // only for a car simulated here, the camera shake and sound only for the local car.
    ShowReaction(HitReaction::BananaStun, m_Car, cause, seconds);
    if (!m_Car.IsLocalSimulate())
        return;
    m_Car.Notify(Event::ITEM_ANI_BANANA_HIT1);
    if (!m_Car.IsVehicleLocal())
        return;
    ShakeCamera(false);
    RaceSound& sound = YxGameGlobals::Sound();
    EffectFlags& effects = m_Car.m_Effects;
    // A sound left by a trigger replaces the two banana sounds once. Both fields are cleared as
    // they are read, so the next banana sounds normal again.
    if (std::exchange(effects.m_OnTriggerColliderSoundReady, false))
        sound.PlaySoundFx(std::exchange(effects.m_TriggerColliderSound, SOUND_FX::NONE));
    else
    {
        sound.PlaySoundFx(SOUND_FX::BANANA_PRESS);
        sound.PlaySoundFx(SOUND_FX::BANANA_ING, seconds);
    }
}

void ItemHits::ITEM_THUNDER_HITTED(ItemPattern*, float seconds)
{
    // This reaction is only shake and sound; it neither stops nor slows the car.
    if (!m_Car.IsLocalSimulate() || !m_Car.IsVehicleLocal())
        return;
    ShakeCamera(false);
    YxGameGlobals::Sound().PlaySoundFx(SOUND_FX::THUNDERBOLT_ING, seconds);
}

void ItemHits::ITEM_THUNDER_UPGRADE_HITTED(ItemPattern* cause, float seconds)
{
    // Unlike the missile's reaction, this one shows no pattern for a car that is simulated
    // elsewhere.
    if (!m_Car.IsLocalSimulate())
        return;
    // Stopping a car during a scripted flight makes it fall, so CoroutineFlagItemHit allows it to
    // be reset during the stop.
    if (m_Car.m_Progress->m_OnJumpTarget)
        m_Car.Restart(&ItemHits::CoroutineFlagItemHit, seconds);
    m_Car.m_Stops.CoroutineStop(seconds);
    m_Car.m_SlowDowns.ItemSlowEffectClear(seconds);
    ShowReaction(HitReaction::ThunderUpgradeHit, m_Car, cause, seconds);
    if (!m_Car.IsVehicleLocal())
        return;
    ShakeCamera(true);
    YxGameGlobals::Sound().PlaySoundFx(SOUND_FX::THUNDERBOLT_ING, seconds);
}

// Spins the car once, toward the attacker's side.
void ItemHits::ITEM_SLIPSTREAM_SPIN_HITTED(ItemPattern* cause, float seconds)
{
    YxVehicleBase* const user = cause ? cause->FromVehicle() : nullptr;
    // Needed here because this attack's row doesn't end boosts, so React leaves the drift alone.
    // The boosts go on.
    m_Car.m_Drift.ResetDrift();
    m_Car.m_Effects.m_SlipStreamSpinTarget = user;
    // An attacker at local x = -2 turns the car left. At x = 0, or with no known attacker, it
    // turns right.
    const bool turnsRight = !user || m_Car.Object().PointToLocal(user->BodyPosition()).x >= 0;
    m_Car.m_Motion.StartImpulseRotation(RotateWithInpulse(turnsRight, m_SpinVelocity, m_SpinAngle));
    // A car simulated elsewhere gets the spin but no slowdown from here.
    if (!m_Car.IsLocalSimulate())
    {
        m_Car.Restart(&ItemHits::CoroutineSlipstreamSpinHitted);
        return;
    }
    m_Car.m_SlowDowns.StartSlowDown(CreateSlowDownParameter(0, BananaValues::m_SlowdownPerSec,
                                                            seconds,
                                                            BananaValues::m_SpeedOnSlowDown),
                                    true);
    m_Car.m_SlowDowns.ItemSlowEffectClear(seconds);
    if (!m_Car.IsVehicleLocal())
        return;
    YxGameGlobals::Camera().SetVehicleState(eVehicleState::SPIN);
    ShakeCamera(false);
    YxGameGlobals::Sound().PlaySoundFx(SOUND_FX::BANANA_ING, seconds);
}

// Clears the steering received for a car driven on another device, because it would distort the
// spin.
engine::Routine ItemHits::CoroutineSlipstreamSpinHitted()
{
    // Steering is cleared after each physics step, including the one in which the spin ends.
    // Reaching the goal also ends the loop.
    while (m_Car.m_Motion->m_RotateWithImpulse && !m_Car.m_Progress->m_IsGoal)
    {
        co_await engine::PhysicsStep();
        m_Car.m_Drive.Steer(0);
    }
}

void Hitting(const ItemPattern& attack, const YxVehicleBase& struck, bool isWardedOff)
{
    const TagSkill* const skill = attack.Skill();
    if (!skill || !skill->IsAttack)
        return;
    const YxVehicleBase* const user = attack.FromVehicle();
    const YxVehicleBase* const player = YxGameGlobals::GetVehicleLOCAL();
    RaceHud& hud = YxGameGlobals::Hud();
    // Attacks that were warded off are announced too; the icons below are only for hits that
    // landed.
    hud.ShowAttack(user, struck, *skill, isWardedOff);
    if (isWardedOff || !player)
        return;
    // Always true in a race without teams, because all cars then have the same team colour.
    if (struck.m_Team == player->m_Team)
        hud.SetItemHitIcon(struck.m_PlayerSlot, *skill);
    else if (user == player)
        hud.SetAttackState(struck, *skill);
}

// --- timed flags ---

engine::Routine ItemHits::CoroutineDefenceSuccess(int kind)
{
    m_Car.m_Effects.m_OnDefenseSuccessState = true;
    // Kinds 3 and 8 keep the flag for 1.5 s, all others for 0.1 s.
    co_await engine::Seconds(kind == 3 || kind == 8 ? 1.5f : 0.1f);
    m_Car.m_Effects.m_OnDefenseSuccessState = false;
}

engine::Routine ItemHits::CoroutineFlagItemPaint(float seconds)
{
    // The hold is a local variable, so it lasts exactly as long as this routine, even if the
    // routine is stopped early.
    const engine::Hold paint = m_Car.m_Effects.m_OnItemEffectPaint.Take();
    co_await engine::Seconds(seconds + ExtraHitTime);
}

engine::Routine ItemHits::CoroutineFlagItemDragon(float seconds)
{
    const engine::Hold rush = m_Car.m_Effects.m_OnItemEffectDragonRush.Take();
    co_await engine::Seconds(seconds + ExtraHitTime);
    // Set while `rush` is still held, so there is no gap between the two flags. A routine stopped
    // early never gets here.
    m_Car.m_Effects.m_OnPrevPlayedDragonRush = true;
}

engine::Routine ItemHits::CoroutineFlagItemSeal(float seconds)
{
    // Held like the paint flag: an effect of 4 s keeps it for 5 s.
    const engine::Hold seal = m_Car.m_Effects.m_OnItemEffectSeal.Take();
    co_await engine::Seconds(seconds + ExtraHitTime);
}
}    // namespace game
