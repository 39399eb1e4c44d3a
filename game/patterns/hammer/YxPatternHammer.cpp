/*
 * Runs a hammer from its flight to its blow or its failure. Throw fills in the cars, the speed and
 * the guard roll, which the later steps only read. TakeOff plays the flight, and ACTIVATE_STATE
 * then plays the swing, looks for a guard and strikes. If the hammer is stopped at either point,
 * FAIL_STATE takes over; otherwise the swing plays to its end.
 */
#include "game/patterns/hammer/YxPatternHammer.h"

#include "engine/particles/ParticleSystem.h"
#include "game/context/YxGameGlobals.h"
#include "game/items/skills/CharSkillRate.h"
#include "game/patterns/ItemEvents.h"
#include "game/vehicle/YxVehicleBase.h"

namespace game
{
DESCRIBE(YxPatternHammer, m_GuardTimeOffset, m_AnimSmash, m_AnimFail, m_EffectSmash,
         m_EffectGuardFail, m_EffectGodShieldFail, m_EffectFailTimeOffset)
DESCRIBE(YxPatternHammerUpgrade)

static int GuardRollFor(const YxItemBase& item, const YxVehicleBase& target)
{
    // The roll is read from the packet and not drawn here, so devices with the same packet test a
    // balloon against the same number.
    const Packet_SkillUse* const use = item.PacketSkillUse();
    const Packet_SkillUse::TargetInfo* const entry = use ? use->Find(target.m_PlayerSlot) : nullptr;
    return entry ? entry->Rate : CharSkillRate::Range();
}

YxPatternHammer* YxPatternHammer::Throw(const Prefab& prefab, const YxItemBase& item,
                                        YxVehicleBase& user, YxVehicleBase& target,
                                        float extraSpeedFraction)
{
    auto* const hammer = CreateAt<YxPatternHammer>(prefab, &user);
    if (!hammer)
        return nullptr;
    hammer->SetFromVehicle(&user);
    hammer->SetTargetVehicle(&target);
    hammer->m_fFastRatio = extraSpeedFraction;
    hammer->m_GuardRoll = GuardRollFor(item, target);
    hammer->m_Upgrade = item.m_Upgraded;
    hammer->Info().m_EffectInfo = item.m_EffectInfo;
    // Only the victim's own device sends the warning, so that it isn't sent once per device.
    if (IsLocal(&target))
        ItemWarning.Send(user.m_PlayerSlot, false, DqItemType::HAMMER);
    return hammer;
}

float YxPatternHammer::TakeOff()
{
    WarnVictim(FlightSound());
    return PlayFast(m_AnimThrow);
}

float YxPatternHammer::PlayFast(const std::string& clip)
{
    const float speed = 1 + m_fFastRatio;
    const float length = PlayClip(clip, engine::ClipPlayer::StandardFade);
    m_Animation->SetSpeed(clip, speed);
    // With an extra fraction of 0.25, a clip of 2 seconds plays at speed 1.25 and takes 1.6
    // seconds. The divisor is kept at 1 or more.
    return length / std::max(speed, 1.0f);
}

engine::Routine YxPatternHammer::ACTIVATE_STATE()
{
    constexpr float SecondsAfterBlow = 0.85f;    // how long the clip continues after the blow
    const float start = YxGameGlobals::GetRealTime();
    const float swingSeconds = PlayFast(m_AnimSmash);
    // The offsets shrink by the fraction itself. With 0.2 and a clip of 2 seconds, the swing takes
    // about 1.67 seconds, the guard check comes at 1.1 * 0.8 = 0.88, and the blow at 1.67 - 0.68 =
    // 0.99. The clamps keep both moments within the swing.
    const float timeScale = 1 - m_fFastRatio;
    const float guardTime = engine::Clamp(m_GuardTimeOffset * timeScale, 0.0f, swingSeconds);
    const float strikeTime =
        engine::Clamp(swingSeconds - SecondsAfterBlow * timeScale, 0.0f, swingSeconds);

    // Each flag is set by the first step past its time, so each check runs once. While there is no
    // victim the flags stay unset, and the swing simply plays on.
    for (bool hasCheckedGuard = false, hasStruck = false;;)
    {
        const float time = YxGameGlobals::GetRealTime() - start;
        if (YxVehicleBase* const car = Victim())
        {
            m_HadGodShield = car->m_Effects.m_OnItemEffectGodShield;
            if (time > guardTime && !std::exchange(hasCheckedGuard, true) && IsWardedOffBy(*car))
                co_return Enter(State::FAIL);
            if (time > strikeTime && !std::exchange(hasStruck, true) && !Strike(*car))
                co_return Enter(State::FAIL);
        }
        // Tested last, so that a long step that passes several moments at once still gets its
        // guard check and its blow.
        if (time > swingSeconds)
            co_return Enter(State::DISAPEAR);
        co_await engine::PhysicsStep();
    }
}

bool YxPatternHammer::IsGuarded(const YxVehicleBase& car) const
{
    return car.m_Effects.IsGuardItem();
}

bool YxPatternHammer::IsWardedOffBy(YxVehicleBase& car)
{
    constexpr float WardedOffMark = 0.3f;    // sent with a warded-off hit, but never read
    // The balloon is asked only if no guard has stopped the hammer already.
    if (!IsGuarded(car) && !car.m_Patterns.IsGuardBallonItem(m_GuardRoll, 0))
        return false;
    car.Notify(Blow(), {WardedOffMark});
    Hitting(*this, car, true);
    return true;
}

bool YxPatternHammer::Strike(YxVehicleBase& car)
{
    Attack(Blow());
    // Read after the attack, since the car may block it. A blocked blow counts as no success and
    // shows no smash effect.
    if (m_IsShield_Defence_Block)
        return false;
    ReportSuccess(DqItemType::HAMMER);
    PlayEffectOnce(m_EffectSmash, car);
    if (IsLocal(FromVehicle()))
        YxGameGlobals::Sound().PlaySoundFx(SOUND_FX::HAMMER_USE, HammerValues::m_DurationStop);
    return true;
}

engine::Routine YxPatternHammer::FAIL_STATE()
{
    const float length = PlayClip(m_AnimFail);
    if (m_HadGodShield)
        PlayIfLocal(TargetVehicle(), SOUND_FX::GODGUARD_SUCCESS_HAMMER);
    // The two waits together last as long as the clip. With an offset of 1 and a clip of 2.5
    // seconds, the effects come after 1 second and 1.5 seconds remain. A clip of 0.8 seconds ends
    // before the offset, so no effects are shown.
    co_await RaceSeconds(std::min(m_EffectFailTimeOffset, length));
    if (m_EffectFailTimeOffset < length)
    {
        DetachAndPlay(m_HadGodShield ? m_EffectGodShieldFail : m_EffectGuardFail, TargetVehicle());
        co_await RaceSeconds(length - m_EffectFailTimeOffset);
    }
    Enter(State::DISAPEAR);
}

void YxPatternHammer::Cancel()
{
    // A cancelled hammer mustn't leave its target flattened. The upgraded hammer skips this step.
    if (YxVehicleBase* const car = TargetVehicle())
        car->m_Flattening.StopVehicleFlatten();
    FlyThenStrike::Cancel();
}

// --- upgraded ---

YxPatternHammerUpgrade::YxPatternHammerUpgrade()
{
    m_GuardTimeOffset = 1.333f;
    m_AnimThrow = "HammerFlyF2";
    m_AnimSmash = "HammerSmashF2";
    m_AnimFail = "HammerFail2";
}

bool YxPatternHammerUpgrade::IsGuarded(const YxVehicleBase& car) const
{
    return car.m_Effects.IsGuardUpgradItem();
}
}    // namespace game
