#include "game/patterns/guard/YxPatternGuard.h"

#include "game/core/scene/Effects.h"
#include "game/patterns/Steps.h"

namespace game
{
DESCRIBE(YxPatternGuard_Throw)
DESCRIBE(YxPatternGuard_Hit, m_particleObj)

void YxPatternGuard_Hit::Begin()
{
    if (TargetVehicle())
    {
        BecomeGuard();
        AddListVehilce(TargetVehicle());
        Start(&YxPatternGuard_Hit::StateAni);
    }
    PSObjectActive(m_particleObj, false);
    Enter(State::ACTIVATE);
}

engine::Routine YxPatternGuard_Hit::ACTIVATE_STATE()
{
    ShowEffect(m_particleObj, WhileUp, true);
    PlayLasting(TargetVehicle(), SOUND_FX::GUARD_ING);
    co_await engine::Seconds(Info().m_ActiveDuration);
    Enter(State::DISAPEAR);
}

engine::Routine YxPatternGuard_Hit::DISAPEAR_STATE()
{
    constexpr float BurstFades = 0.7f;    // seconds
    DestroyNotiDefecnce();
    Unregister();
    ShowEffect(m_particleObj, WhileUp, false);
    ShowEffect(m_particleObj, Burst, true);
    StopLasting(SOUND_FX::GUARD_ING);
    PlayFor(TargetVehicle(), SOUND_FX::GUARD_END);
    Stop(&YxPatternGuard_Hit::StateAni);
    co_await engine::Seconds(PlayState("End") + BurstFades);
    Leave();
}
}    // namespace game
