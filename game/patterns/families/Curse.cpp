/*
 * Takes a curse through its approach, its effect on one car and its departure, while subclasses
 * fill in the steps and choose options through CurseTraits. After the approach the car may reflect
 * the curse, which swaps user and target and begins again, or ward it off. Otherwise it lands,
 * holds the car and departs. The steps are awaited, so each can take as long as it needs.
 */
#include "game/patterns/families/Curse.h"

#include "game/core/scene/Effects.h"
#include "game/patterns/Steps.h"
#include "game/vehicle/YxVehicleBase.h"

namespace game
{
DESCRIBE(Curse)

void Curse::Begin()
{
    YxVehicleBase* const car = TargetVehicle();
    // IsComplete is asked last, so it is not called for a curse that has no car or whose car has
    // finished.
    if (!car || car->m_Progress->m_IsGoal || !IsComplete())
        return Leave();
    if (CurseTraits().replacesOlder)
        car->m_Patterns.StopNowAffectedPattern(*this);
    Register();
    AttachTargetVehicle(Object());
    PSObjectActive(m_ArrayOptionalEffect, false);
    BeginOn(*car);
    Enter(State::ACTIVATE_BEFORE);
}

engine::Routine Curse::ACTIVATE_BEFORE_STATE()
{
    const Traits traits = CurseTraits();
    co_await Approach();
    if (traits.hit)
        Attack(*traits.hit);
    // The approach can take many frames, so the car is looked up again and may have left or
    // finished by now.
    YxVehicleBase* const car = TargetVehicle();
    if (!car || car->m_Progress->m_IsGoal)
        co_return Enter(State::DISAPEAR);
    // A curse is reflected at most once. Without m_WasReflected, two reflecting cars could send it
    // back and forth forever.
    if (m_IsReflect && !m_WasReflected)
        co_return Reflect();

    if (IsWardedOff(*car))
    {
        SetIsItemDeffence(true);
        isSuccess_Activate = false;
        if (traits.blockedHit)
            Attack(*traits.blockedHit);
        // After a reflection, a blocked curse with a hit event still appears on the car, but
        // without its effect. All other blocked curses end here.
        if (!m_WasReflected || !traits.hit)
            co_return Enter(State::DISAPEAR);
    }
    else if (traits.blockedHit)    // this kind of curse sends no hit event, so report the hit here
        Hitting(*this, *car);
    co_await Land(car);
    OnlyListVehilce(TargetVehicle());
    Enter(State::ACTIVATE);
}

bool Curse::IsWardedOff(const YxVehicleBase& car) const
{
    return m_IsShield_Defence_Block || car.m_Effects.IsGuardPattern();
}

void Curse::Reflect()
{
    m_WasReflected = true;
    RecordHitTime();
    // Register ran with the old target, so Unregister has to come before the swap. Begin then
    // registers the curse again for the new target.
    Unregister();
    SwapUserAndTarget();
    Begin();
}

engine::Routine Curse::ACTIVATE_STATE()
{
    PSObjectActive(m_ArrayOptionalEffect, true);
    if (YxVehicleBase* const car = TargetVehicle())
        co_await Hold(car);
    PSObjectActive(m_ArrayOptionalEffect, false);
    Enter(State::DISAPEAR);
}

engine::Routine Curse::Hold(Victim car)
{
    co_await RaceSeconds(Info().m_ActiveDuration);
}

engine::Routine Curse::DISAPEAR_STATE()
{
    const Traits traits = CurseTraits();
    // Read before the steps below can change the list. ACTIVATE_BEFORE_STATE lists the car just
    // before the effect begins, so the count tells whether the curse got that far.
    const bool hasActed = ListVehilceCount() > 0;
    co_await Depart();
    if (traits.recordsHitTime)
        RecordHitTime();
    Unregister();
    if (traits.triggersFollowUpSkill && hasActed)
        UseFollowUpSkill(ItemUser());
    if (traits.lingerSeconds > 0)
        co_await engine::Seconds(traits.lingerSeconds);
    Leave();
}

float Curse::PlayStart()
{
    // Stopping first makes a reflected curse start over with "Start" instead of running the
    // animation routine twice.
    Stop(&Curse::StateAni);
    Start(&Curse::StateAni);
    return m_Animator ? m_Animator->CurrentLength() : 0;
}

float Curse::PlayEnd()
{
    Stop(&Curse::StateAni);
    return m_Animator ? PlayState("End") : 0;
}
}    // namespace game
