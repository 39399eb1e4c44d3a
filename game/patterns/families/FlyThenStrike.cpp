/*
 * Flies an item from its user to its target and leaves the strike to the subclass. THROW keeps it
 * on the user for as long as TakeOff says, and ACTIVATE_BEFORE can hide it for a while before
 * attaching it to the target. Arrive then takes over.
 */
#include "game/patterns/families/FlyThenStrike.h"

#include "game/core/scene/Effects.h"
#include "game/patterns/Steps.h"
#include "game/vehicle/YxVehicleBase.h"

namespace game
{
DESCRIBE(FlyThenStrike, m_AnimThrow)

void FlyThenStrike::Begin()
{
    // A missing clip ends the pattern before it is registered or shown in flight.
    if (!NeedsClip(m_AnimThrow) || !HasStrikeClips())
        return Leave();
    if (Info().m_YxItemBase)    // not set for hammers, so a car can't cancel them
        Register();
    Enter(State::THROW);
}

engine::Routine FlyThenStrike::THROW_STATE()
{
    AttachFromVehicle(Object());
    co_await RaceSeconds(TakeOff());
    Detach(Object());
    Enter(State::ACTIVATE_BEFORE);
}

engine::Routine FlyThenStrike::ACTIVATE_BEFORE_STATE()
{
    if (const float seconds = HiddenSeconds(); seconds > 0)
    {
        EnableRendererRecursive(Object(), false);
        co_await engine::Seconds(seconds);
        EnableRendererRecursive(Object(), true);
    }
    // The target may have left or finished during the flight. The user is then told of the miss,
    // and Arrive is not called.
    if (!Victim())
    {
        if (YxVehicleBase* const user = FromVehicle())
            user->Notify(YxVehicleEvent::Type::ITEM_ANI_RESULT_FAIL1);
        co_return Enter(State::DISAPEAR);
    }
    AttachTargetVehicle(Object());
    Arrive();
}

void FlyThenStrike::OnStop()
{
    const YxVehicleBase* const target = TargetVehicle();
    // A target in a rush keeps the pattern from being cancelled. Without a target, the stop goes
    // through.
    if (m_eState != State::DISAPEAR && !(target && target->IsInRush()))
        Cancel();
}

YxVehicleBase* FlyThenStrike::Victim() const
{
    YxVehicleBase* const target = TargetVehicle();
    // A car that has reached the goal counts as no victim, just like one that has left.
    return target && !target->m_Progress->m_IsGoal ? target : nullptr;
}

void FlyThenStrike::WarnVictim(SOUND_FX flight) const
{
    YxVehicleBase* const target = TargetVehicle();
    PlayIfLocal(target, flight);
    if (IsLocal(target))
        target->Notify(YxVehicleEvent::Type::ITEM_ANI_APPROACH);
}
}    // namespace game
