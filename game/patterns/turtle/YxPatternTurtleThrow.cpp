/*
 * Runs the saucer's attack as a timeline measured from the start of ACTIVATE_STATE. The charge and
 * beam effects run in routines of their own beside the main one, which waits for the fire time,
 * attacks the victim and keeps the result in m_HasStruck. StruckCar() depends on that flag, so it
 * stays null until a shot lands. The upgraded saucer keeps the timeline and replaces the showing,
 * firing and disappearing steps.
 */
#include "game/patterns/turtle/YxPatternTurtleThrow.h"

#include "engine/particles/ParticleSystem.h"
#include "game/context/YxGameGlobals.h"
#include "game/vehicle/YxVehicleBase.h"

namespace game
{
DESCRIBE(YxPatternTurtleThrow, m_PrefabCharge, m_PrefabBeam, m_PrefabFire, m_PrefabFail,
         m_ChargeDelayTime, m_BeamDelayTime, m_FireDelayTime, m_FailDelayTime, m_FailEffectOffset,
         m_AnimFire, m_fBuildUpRadius)
DESCRIBE(HbPatternTurtleUFOUpgrade)

engine::Routine YxPatternTurtleThrow::ACTIVATE_STATE()
{
    PlayIfLocal(TargetVehicle(), ArrivalSound());
    const float start = YxGameGlobals::GetRealTime();
    const float length = PlayClip(m_AnimFire);
    Run(ShowAfter(m_ChargeDelayTime, m_PrefabCharge));
    Run(ShowAfter(m_BeamDelayTime, m_PrefabBeam));
    co_await RaceSeconds(m_FireDelayTime);

    Show(m_PrefabFire);
    YxGameGlobals::Sound().PlaySoundFx(FireSound());    // heard by everyone
    m_HasStruck = Victim() && Fire();
    if (m_HasStruck)
        ReportSuccess(DqItemType::TURTLE);
    else if (Victim())
        co_await SHOW_FAIL(m_FailDelayTime - m_FireDelayTime);

    // Waits only for what is left of the fire clip, because the waits above have already used part
    // of it. After a hit at 1.75 seconds, a 3-second clip has about 1.25 seconds left.
    co_await RaceSeconds(start + length - YxGameGlobals::GetRealTime());
    Enter(State::DISAPEAR);
}

engine::Routine YxPatternTurtleThrow::ShowAfter(float seconds, EffectObject effect)
{
    co_await RaceSeconds(seconds);
    Show(effect);
}

bool YxPatternTurtleThrow::Fire()
{
    Attack(YxVehicleEvent::Type::ITEM_TURTLE_HITTED, {m_fBuildUpRadius});
    return !WasWardedOff();
}

engine::Routine YxPatternTurtleThrow::SHOW_FAIL(float delay)
{
    // `delay` is counted from the shot, not from the arrival: with the default times it is 2.1 -
    // 1.75 = 0.35 seconds.
    co_await RaceSeconds(delay);
    PlayIfLocal(TargetVehicle(), SOUND_FX::GODGUARD_SUCCESS_TURTLES);
    for (size_t index = 0; index < m_PrefabFail.size(); ++index)
    {
        // The first effect has no offset. Effect 1 waits for m_FailEffectOffset[0], and effects
        // beyond the end of that list play without a wait.
        if (index > 0 && index <= m_FailEffectOffset.size())
            co_await engine::Seconds(m_FailEffectOffset[index - 1]);
        DetachAndPlay({m_PrefabFail[index]}, TargetVehicle());
    }
}

void YxPatternTurtleThrow::Cancel()
{
    m_HasStruck = false;
    FlyThenStrike::Cancel();
}

YxVehicleBase* YxPatternTurtleThrow::StruckCar() const
{
    return m_HasStruck ? Victim() : nullptr;
}

// --- upgraded ---

void HbPatternTurtleUFOUpgrade::Show(const EffectObject& effect) const
{
    if (auto* const emitter = effect ? effect->Get<engine::ParticleSystem>() : nullptr)
        emitter->EmitOnce();
}

bool HbPatternTurtleUFOUpgrade::Fire()
{
    Attack(YxVehicleEvent::Type::ITEM_TURTLE_UPGRADE_HITTED);
    return !WasWardedOff();
}

engine::Routine HbPatternTurtleUFOUpgrade::DISAPEAR_STATE()
{
    Unregister();
    if (StruckCar())
        UseFollowUpSkill(ItemUser());
    co_await YxPatternTurtleThrow::DISAPEAR_STATE();
}
}    // namespace game
