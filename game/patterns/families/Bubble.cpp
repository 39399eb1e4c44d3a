/*
 * Runs a shield around its target, with details chosen by the subclass through BubbleTraits. It
 * becomes the car's guard, optionally waits for its first animation, then stays active for
 * m_ActiveDuration seconds with a looping sound.
 */
#include "game/patterns/families/Bubble.h"

#include "game/core/scene/Effects.h"
#include "game/patterns/Steps.h"

namespace game
{
DESCRIBE(Bubble)

void Bubble::Begin()
{
    if (!TargetVehicle())
        return Leave();
    PSObjectActive(m_ArrayOptionalEffect, false);
    BecomeGuard();
    AddListVehilce(TargetVehicle());
    // StateAni runs beside the state routines. DISAPEAR_STATE has to stop it before it plays
    // "End".
    Start(&Bubble::StateAni);
    Enter(BubbleTraits().guardsAtOnce ? State::ACTIVATE : State::ACTIVATE_BEFORE);
}

engine::Routine Bubble::ACTIVATE_BEFORE_STATE()
{
    co_await engine::Seconds(m_Animator ? m_Animator->CurrentLength() : 0);
    Enter(State::ACTIVATE);
}

engine::Routine Bubble::ACTIVATE_STATE()
{
    const Traits traits = BubbleTraits();
    PlayPatternSound(traits.listener, traits.loopSound);
    co_await engine::Seconds(Info().m_ActiveDuration);
    Enter(State::DISAPEAR);
}

engine::Routine Bubble::DISAPEAR_STATE()
{
    const Traits traits = BubbleTraits();
    // The guard is given up before the wait below, so the bubble is only for show during "End" and
    // its afterglow.
    DestroyNotiDefecnce();
    Unregister();
    StopPatternSound(traits.loopSound);
    PlayIfLocal(traits.listener, traits.endSound);
    Stop(&Bubble::StateAni);
    co_await engine::Seconds(PlayState("End") + traits.afterglowSeconds);
    Leave();
}
}    // namespace game
