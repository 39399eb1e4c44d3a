#include "game/vehicle/items/ItemHits.h"

#include "game/context/YxGameGlobals.h"
#include "game/core/motion/Chance.h"
#include "game/data/tables/TagSkill.h"
#include "game/vehicle/CarEvents.h"
#include "game/vehicle/YxVehicleBase.h"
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
constexpr float Afterglow = 1;    // seconds by which a hit outlasts the time of its item

void ShowReaction(HitReaction kind, YxVehicleBase& car, ItemPattern* cause, float seconds)
{
    if (YxGameGlobals::m_ScriptItemPool)
        YxGameGlobals::m_ScriptItemPool->SpawnReaction(kind, car, cause, seconds);
}
}    // namespace

// --- defence ---

bool ItemHits::Defends(ItemPattern& pattern)
{
    eRecievePass answer = eRecievePass::None;
    const Packet_SkillUse* const use = pattern.PacketSkillUse();
    const Packet_SkillUse::TargetInfo* const entry = use ? use->Find(m_Car.m_PlayerSlot) : nullptr;
    if (entry && entry->typeRecieveActing == eRecievePass::Reflect)
        answer = PassiveActing(eRecievePass::Reflect);
    else if (m_Car.m_Effects.IsGuardPattern() || m_Car.m_Effects.m_bIsInvisible)
        answer = eRecievePass::Shield_Defence_Block;
    pattern.SetIsItemDeffence(answer);

    const bool isWardedOff = answer != eRecievePass::None;
    if (const TagSkill* skill = pattern.Skill(); skill && skill->IsAttack)
        YxGameGlobals::Hud().ShowAttack(pattern.FromVehicle(), m_Car, *skill, isWardedOff);
    return isWardedOff;
}

ItemHits::eRecievePass ItemHits::PassiveActing(eRecievePass status)
{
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
    if (percent <= 0 || !RandomPercent(int(std::ceil(std::min(percent, 100.0f)))))
        return false;
    m_Car.m_Performance.AddToSkillDialogList(PARTS_FUNC::NONE);
    m_Car.m_Boosts.ActiveGreenBooster();
    return true;
}

// --- hits ---

void ItemHits::React(const YxVehicleNotify& notification, ItemPattern* cause)
{
    switch (notification.m_Type)
    {
    case Event::ITEM_TURTLE_HITTED:
    case Event::ITEM_UFO_HITTED:
    case Event::ITEM_UFO_GOLD_HITTED:
        return LoseDriftAndBoosts();
    case Event::ITEM_MISSILE_HITTED:
        return ITEM_MISSILE_HITTED(cause);
    case Event::ITEM_HAMMER_HITTED:
    case Event::ITEM_HAMMER_UPGRADE_HITTED:
        // The notice of a swing that was warded off carries a value.
        if (cause && notification.m_Event.m_ValueFLT.empty())
            m_Car.m_Collisions.CollisionObjectProcess(notification.m_Type, 0);
        return;
    case Event::ITEM_BANANA_COLLIDE:
        return ITEM_BANANA_COLLIDE(cause);
    case Event::ITEM_THUNDER_HITTED:
        return ITEM_THUNDER_HITTED();
    case Event::ITEM_THUNDER_UPGRADE_HITTED:
        return ITEM_THUNDER_UPGRADE_HITTED(cause);
    case Event::ITEM_SLIPSTREAM_SPIN_HITTED:
        return ITEM_SLIPSTREAM_SPIN_HITTED(cause);
    default:
        return;
    }
}

void ItemHits::LoseDriftAndBoosts()
{
    m_Car.m_Drift.ResetDrift();
    m_Car.m_Boosts.AllCancelSpeedUp();
}

void ItemHits::ShakeAsHit(bool isUpgraded, float seconds) const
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

void ItemHits::ITEM_MISSILE_HITTED(ItemPattern* cause)
{
    const float seconds = MissileValues::m_DurationStop + Afterglow;
    LoseDriftAndBoosts();
    ShowReaction(HitReaction::MissileHit, m_Car, cause, seconds);
    m_Car.Restart(&ItemHits::CoroutineFlagItemHit, seconds);
    m_Car.m_Stops.CoroutineStop(seconds);
    if (m_Car.IsVehicleLocal())
    {
        ShakeAsHit(false);
        m_Car.m_SlowDowns.ItemSlowEffectClear(seconds);
        YxGameGlobals::Sound().PlaySoundFx(SOUND_FX::MISSILE_EXPLOSION);
    }
    m_Car.m_PassThrough.StartIgnoreCollision(m_Car, seconds);
}

// A stop that is cut short, by a reset or another item, would leave the flag for good.
engine::Routine ItemHits::CoroutineFlagItemHit(float seconds)
{
    m_Car.m_Effects.is_item_hit = true;
    co_await engine::Seconds(seconds);
    m_Car.m_Effects.is_item_hit = false;
}

void ItemHits::ITEM_BANANA_COLLIDE(ItemPattern* cause)
{
    const float seconds = BananaValues::m_DurationDeAcceleration + Afterglow;
    LoseDriftAndBoosts();
    ShowReaction(HitReaction::BananaStun, m_Car, cause, seconds);
    if (!m_Car.IsLocalSimulate())
        return;
    m_Car.Notify(Event::ITEM_ANI_BANANA_HIT1);
    if (!m_Car.IsVehicleLocal())
        return;
    ShakeAsHit(false);
    RaceSound& sound = YxGameGlobals::Sound();
    EffectFlags& effects = m_Car.m_Effects;
    if (std::exchange(effects.m_OnTriggerColliderSoundReady, false))
        sound.PlaySoundFx(std::exchange(effects.m_TriggerColliderSound, SOUND_FX::NONE));
    else
    {
        sound.PlaySoundFx(SOUND_FX::BANANA_PRESS);
        sound.PlaySoundFx(SOUND_FX::BANANA_ING, seconds);
    }
}

void ItemHits::ITEM_THUNDER_HITTED()
{
    LoseDriftAndBoosts();
    if (!m_Car.IsLocalSimulate() || !m_Car.IsVehicleLocal())
        return;
    ShakeAsHit(false);
    YxGameGlobals::Sound().PlaySoundFx(SOUND_FX::THUNDERBOLT_ING,
                                       ThunderValues::m_ThunderTime + Afterglow);
}

void ItemHits::ITEM_THUNDER_UPGRADE_HITTED(ItemPattern* cause)
{
    const float seconds = ThunderValues::m_ThunderTimeUpgade + Afterglow;
    LoseDriftAndBoosts();
    if (!m_Car.IsLocalSimulate())
        return;
    if (m_Car.m_Progress->m_OnJumpTarget)    // falls now, and is to be put back
        m_Car.Restart(&ItemHits::CoroutineFlagItemHit, seconds);
    m_Car.m_Stops.CoroutineStop(seconds);
    m_Car.m_SlowDowns.ItemSlowEffectClear(seconds);
    ShowReaction(HitReaction::ThunderUpgradeHit, m_Car, cause, seconds);
    if (!m_Car.IsVehicleLocal())
        return;
    ShakeAsHit(true);
    YxGameGlobals::Sound().PlaySoundFx(SOUND_FX::THUNDERBOLT_ING, seconds);
}

// Once round, toward the side of whoever did it.
void ItemHits::ITEM_SLIPSTREAM_SPIN_HITTED(const ItemPattern* cause)
{
    constexpr float Duration = 1;
    YxVehicleBase* const user = cause ? cause->FromVehicle() : nullptr;
    m_Car.m_Drift.ResetDrift();
    m_Car.m_Effects.m_SlipStreamSpinTarget = user;
    const bool isRight = !user || m_Car.Object().PointToLocal(user->BodyPosition()).x >= 0;
    m_Car.m_Motion.StartImpulseRotation(RotateWithInpulse(isRight, m_SpinVelocity, m_SpinAngle));
    if (!m_Car.IsLocalSimulate())
    {
        m_Car.Restart(&ItemHits::CoroutineSlipstreamSpinHitted);
        return;
    }
    m_Car.m_SlowDowns.StartSlowDown(CreateSlowDownParameter(0, BananaValues::m_SlowdownPerSec,
                                                            Duration,
                                                            BananaValues::m_SpeedOnSlowDown),
                                    true);
    m_Car.m_SlowDowns.ItemSlowEffectClear(Duration);
    if (!m_Car.IsVehicleLocal())
        return;
    YxGameGlobals::Camera().SetVehicleState(eVehicleState::SPIN);
    ShakeAsHit(false);
    YxGameGlobals::Sound().PlaySoundFx(SOUND_FX::BANANA_ING, Duration);
}

// What its driver is told to have steered must not bend the turn of a car that is only shown here.
engine::Routine ItemHits::CoroutineSlipstreamSpinHitted()
{
    while (m_Car.m_Motion->m_RotateWithImpulse && !m_Car.m_Progress->m_IsGoal)
    {
        co_await engine::PhysicsStep();
        m_Car.m_Drive.Steer(0);
    }
}

void ItemHits::Hitting(const ItemPattern& pattern) const
{
    const YxVehicleBase* const target = pattern.TargetVehicle();
    const YxVehicleBase* const local = YxGameGlobals::GetVehicleLOCAL();
    const TagSkill* const skill = pattern.Skill();
    if (!target || !local || !skill || !skill->IsAttack)
        return;
    if (target->m_Team == local->m_Team)
        YxGameGlobals::Hud().SetItemHitIcon(m_Car.m_PlayerSlot, *skill);
    else if (skill->Target_On && pattern.FromVehicle() == local)
        YxGameGlobals::Hud().SetAttackState(*target, *skill);
}

// --- flags for a time ---

engine::Routine ItemHits::CoroutineDefenceSuccess(int kind)
{
    m_Car.m_Effects.m_OnDefenseSuccessState = true;
    co_await engine::Seconds(kind == 3 || kind == 8 ? 1.5f : 0.1f);
    m_Car.m_Effects.m_OnDefenseSuccessState = false;
}

engine::Routine ItemHits::CoroutineFlagItemPaint(float seconds)
{
    const engine::Hold paint = m_Car.m_Effects.m_OnItemEffectPaint.Take();
    co_await engine::Seconds(seconds + Afterglow);
}

engine::Routine ItemHits::CoroutineFlagItemDragon(float seconds)
{
    const engine::Hold rush = m_Car.m_Effects.m_OnItemEffectDragonRush.Take();
    co_await engine::Seconds(seconds + Afterglow);
    m_Car.m_Effects.m_OnPrevPlayedDragonRush = true;
}

engine::Routine ItemHits::CoroutineFlagItemSeal(float seconds)
{
    const engine::Hold seal = m_Car.m_Effects.m_OnItemEffectSeal.Take();
    co_await engine::Seconds(seconds + Afterglow);
}
}    // namespace game
