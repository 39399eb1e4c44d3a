/*
 * Runs a road mine as a chain of states. THROW_STATE drops it, WAIT_STATE arms it and blinks until
 * the idle clip has run out, DISAPEAR_STATE picks the cars to hit, and ACTIVATE_STATE shows the
 * explosion and leaves. Begin checks the template first, so the states use the effects, clips and
 * renderer without checking them again. Spring deals with a single car, and DISAPEAR_STATE calls
 * it for each unguarded opponent in range.
 */
#include "game/patterns/moneybomb/YxPatternMoneyBomb_Throw.h"

#include "engine/particles/ParticleSystem.h"
#include "game/context/YxGM.h"
#include "game/context/YxGameGlobals.h"
#include "game/vehicle/YxVehicleBase.h"

namespace game
{
DESCRIBE(YxPatternMoneyBomb_Throw, m_AnimFall, m_AnimWait, m_ObjEffect, m_ObjMoneyMesh,
         m_ObjMoneyRenderer)

namespace
{
constexpr float MineClipFadeSeconds = 0.15f;

// Blinks between white and red, more and more strongly. Keeps the current alpha.
class MineBlink
{
public:
    // m_Timer is both the clock and the blend weight. A new phase starts it at the old switch
    // time, not at 0, so each phase blends more strongly than the last. For example, when it
    // passes 0.1, the next phase runs from 0.1 to 0.15, which takes about 0.05 seconds. Once the
    // switch time has reached 0.85, the timer starts at the limit and the colour flips at every
    // step.
    engine::Colour Next(const engine::Colour& now, float seconds)
    {
        constexpr engine::Colour Red{0.5f, 0, 0, 1};
        engine::Colour wanted = m_IsRed ? Red : engine::Colour();
        wanted.a = now.a;
        const engine::Colour next = engine::Lerp(now, wanted, m_Timer);
        m_Timer = std::min(m_Timer, 1.0f) + seconds;
        if (m_Timer > m_ColourSwitchTime)
        {
            m_IsRed = !m_IsRed;
            m_Timer = m_ColourSwitchTime;
            m_ColourSwitchTime = engine::Clamp(m_ColourSwitchTime + 0.05f, 0.1f, 0.85f);
        }
        return next;
    }

private:
    bool m_IsRed = false;
    float m_Timer = 0;
    float m_ColourSwitchTime = 0;
};
}    // namespace

bool YxPatternMoneyBomb_Throw::IsComplete() const
{
    // The order matters: the size is checked before the entries, and ShowArmed and the states then
    // index m_ObjEffect without a check.
    return Needs(m_ObjMoneyRenderer && m_ObjMoneyRenderer->SharedMaterial(),
                 "m_ObjMoneyRenderer") &&
           Needs(m_ObjEffect.size() >= EffectCount && std::ranges::count(m_ObjEffect, nullptr) == 0,
                 "three effects") &&
           NeedsClip(m_AnimFall) && NeedsClip(m_AnimWait);
}

void YxPatternMoneyBomb_Throw::Begin()
{
    if (!IsComplete())
        return Leave();
    for (const auto& effect : m_ObjEffect)
        effect->Object().SetActive(false);
    Enter(State::THROW);
}

void YxPatternMoneyBomb_Throw::OnStop()
{
    // In State::NONE there is nothing to explode, so the pattern just leaves. In ACTIVATE the call
    // is ignored, so that the running explosion can finish and leave by itself.
    if (CurrentState() == State::NONE)
        Leave();
    else if (CurrentState() != State::ACTIVATE)
        RoadTrap::OnStop();
}

engine::Routine YxPatternMoneyBomb_Throw::THROW_STATE()
{
    PlayClip(m_AnimFall, MineClipFadeSeconds);
    CheckGround();
    co_return;
}

engine::Routine YxPatternMoneyBomb_Throw::WAIT_STATE()
{
    Object().SetRotation(Object().Rotation() * engine::AngleAxis(180, engine::Up));
    SnapToRoad();
    ShowArmed(true);
    // The clip's length is also the life of the mine: with a clip of 4 seconds, it goes off by
    // itself on the first frame after 4 seconds.
    const float idleClipSeconds = PlayClip(m_AnimWait, MineClipFadeSeconds);

    const std::shared_ptr<engine::Material> mineMaterial = m_ObjMoneyRenderer->OwnMaterial();
    MineBlink blink;
    for (float elapsed = 0; elapsed <= idleClipSeconds; elapsed += StepTime())
    {
        // Next blends by its timer and not by the step, so without this check the colour would
        // keep changing while time stands still.
        if (StepTime() > 0)
            mineMaterial->Add("_Color", blink.Next(mineMaterial->GetColour(), StepTime()));
        co_await engine::NextFrame();
    }
    Enter(State::DISAPEAR);
}

void YxPatternMoneyBomb_Throw::ShowArmed(bool shown) const
{
    for (const Effect effect : {Fuse, Glitter})
        m_ObjEffect[effect]->Object().SetActive(shown);
}

void YxPatternMoneyBomb_Throw::Spring(YxVehicleBase& car)
{
    constexpr float ReactionDuration = 2;    // seconds
    Attack(YxVehicleEvent::Type::ITEM_MONEYBOMB_HITTED);
    // Must follow the attack, which decides this. A car that wards it off gets no reaction, and
    // the user gets no success event.
    if (WasWardedOff())
        return;
    if (YxGameGlobals::m_ScriptItemPool)
        YxGameGlobals::m_ScriptItemPool->SpawnReaction(HitReaction::MissileHit, car, this,
                                                       ReactionDuration);
    if (!car.m_Effects.m_OnDefenseSuccessState)
        NotifyIfSimulated(FromVehicle(), YxVehicleEvent::Type::ITEM_ANI_RESULT_SUCCESS1);
    AddListVehilce(&car);
}

// Hits the cars nearby, except those of the user's team colour. Without teams, all cars have the
// same colour and are spared.
engine::Routine YxPatternMoneyBomb_Throw::DISAPEAR_STATE()
{
    const YxVehicleBase* const user = FromVehicle();
    if (user && YxGameGlobals::m_ScriptGM)
        for (const auto& each : YxGameGlobals::m_ScriptGM->Vehicles())
        {
            YxVehicleBase* const car = InRace(each);
            // DecidesHitOn comes first, because the tests after it dereference the car. A car
            // exactly at the active radius is spared.
            if (!DecidesHitOn(car) || car->m_Progress->m_IsGoal || car->m_Team == user->m_Team ||
                engine::Distance(car->BodyPosition(), Object().Position()) >= Info().m_ActiveRadius)
                continue;
            SetTargetVehicle(car);
            // Don't attack cars that would block, because a blocked attack cancels the effect on
            // all other cars, too.
            if (car->m_Effects.IsGuardItem() || car->m_Effects.m_bIsInvisible)
                car->Notify(YxVehicleEvent::Type::ITEM_HIT_DEFENSE_EFFECT);
            else
                Spring(*car);
        }
    Enter(State::ACTIVATE);
    co_return;
}

engine::Routine YxPatternMoneyBomb_Throw::ACTIVATE_STATE()
{
    ShowArmed(false);
    m_ObjEffect[Explosion]->Object().SetActive(true);
    if (m_ObjMoneyMesh)
        m_ObjMoneyMesh->SetActive(false);
    // The fuse is hidden by now, but its length still sets the time: a fuse effect of 3 seconds
    // gives the explosion 1.5 seconds.
    co_await engine::Seconds(m_ObjEffect[Fuse]->Duration() / 2);
    Leave();
}
}    // namespace game
