/*
 * Plays the strike of a lasso after FlyThenStrike has flown it to its target. CONNECTION brings it
 * down on the car, then either ACTIVATE holds it there or FAIL fades it out. Both end in DISAPEAR,
 * where m_bSuccess decides whether a closing effect is shown.
 */
#include "game/patterns/binder/YxPatternBinder.h"

#include "game/context/RaceLayers.h"
#include "game/context/YxGameGlobals.h"
#include "game/core/scene/Effects.h"
#include "game/core/scene/Layers.h"
#include "game/patterns/Steps.h"
#include "game/vehicle/YxVehicleBase.h"

namespace game
{
DESCRIBE(YxPatternBinder, m_BindEffect, m_DisapearEffect, m_AnimReceive, m_AnimBind, m_AnimFail,
         m_DisapearDuration, m_fDuration)

bool YxPatternBinder::HasStrikeClips() const
{
    return NeedsClip(m_AnimReceive) && NeedsClip(m_AnimBind) && NeedsClip(m_AnimFail);
}

float YxPatternBinder::TakeOff()
{
    WarnVictim(SOUND_FX::HAMMER_FLY);
    SwitchEffect(m_BindEffect, false);
    SwitchEffect(m_DisapearEffect, false);
    ChangeLayer(Object(), m_LayerVehicle);
    return FlyThenStrike::TakeOff();
}

engine::Routine YxPatternBinder::CONNECTION_STATE()
{
    OnlyListVehilce(TargetVehicle());
    // PlayClip returns the clip's length. A clip of 1.2 seconds started at 50 gives an end of
    // 51.2, and the attack follows in the first frame after that, or sooner if the car is guarded.
    const float end = YxGameGlobals::GetRealTime() + PlayClip(m_AnimReceive);
    // The car is looked up again each frame, because it can leave or finish while this routine
    // waits. The lasso then fails without an attack.
    while (const YxVehicleBase* const car = Victim())
    {
        const bool isGuarded = car->m_Effects.IsGuardItem();
        if (isGuarded || YxGameGlobals::GetRealTime() > end)
        {
            // Attack before entering ACTIVATE. That state starts the item's effect, which a blocked
            // binder must not have.
            Attack(YxVehicleEvent::Type::ITEM_BIND_TARGET_HITTED);
            const bool isBlocked = isGuarded || WasWardedOff();
            co_return Enter(isBlocked ? State::FAIL : State::ACTIVATE);
        }
        co_await engine::NextFrame();
    }
    Enter(State::FAIL);
}

engine::Routine YxPatternBinder::ACTIVATE_STATE()
{
    m_bSuccess = true;
    SwitchEffect(m_BindEffect, true);
    ReportSuccess(DqItemType::BIND_TARGET);
    PlayClip(m_AnimBind);
    co_await RaceSeconds(m_fDuration);
    m_Animation->Stop();
    Enter(State::DISAPEAR);
}

engine::Routine YxPatternBinder::FAIL_STATE()
{
    co_await FadeAway(Object(), PlayClip(m_AnimFail, 0.1f));
    Enter(State::DISAPEAR);
}

engine::Routine YxPatternBinder::DISAPEAR_STATE()
{
    SwitchEffect(m_BindEffect, false);
    // A lasso that failed has already been faded out by FAIL_STATE, so it leaves at once.
    if (m_bSuccess)
    {
        SwitchEffect(m_DisapearEffect, true);
        co_await FadeAway(Object(), m_DisapearDuration);
    }
    Leave();
}

void YxPatternBinder::OnStop()
{
    // A lasso that is already disappearing ignores the stop, so its closing effect can finish.
    if (m_eState == State::DISAPEAR)
        return;
    if (YxVehicleBase* const car = TargetVehicle())
        car->m_Flattening.StopVehicleFlatten();
    // A cancelled lasso no longer counts as a catch, which DISAPEAR_STATE would mark with
    // m_DisapearEffect.
    m_bSuccess = false;
    Cancel();
}
}    // namespace game
