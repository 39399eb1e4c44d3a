/*
 * Spawns a carrier that has no target, and keeps its waiting time in the pattern's info. When the
 * ride ends, the object is detached and the wait begins, and once that is over the pattern goes on
 * to DISAPEAR.
 */
#include "game/patterns/families/YxPatternThrowBase.h"

#include "game/patterns/Steps.h"

namespace game
{
DESCRIBE(YxPatternThrowBase)

YxPatternThrowBase::YxPatternThrowBase()
{
    m_AnimThrow = "ItemFlyF1";
    m_TurnsWithUser = false;
}

YxPatternThrowBase* YxPatternThrowBase::Throw(const Prefab& prefab, YxItemBase& item,
                                              YxVehicleBase* user, float latency,
                                              InfoCallback onEnd)
{
    auto* const carrier = Spawn<YxPatternThrowBase>(prefab, user, nullptr, item, std::move(onEnd));
    // The spawn can fail, and the caller then gets null too.
    if (carrier)
        carrier->Info().m_ActiveTimes = latency;
    return carrier;
}

void YxPatternThrowBase::EndRide()
{
    Detach(Object());
    Enter(State::ACTIVATE_BEFORE);
}

engine::Routine YxPatternThrowBase::ACTIVATE_BEFORE_STATE()
{
    co_await engine::Seconds(Info().m_ActiveTimes);
    Enter(State::DISAPEAR);
}
}    // namespace game
