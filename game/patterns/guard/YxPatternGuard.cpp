/*
 * Switches the bubble's effects and leaves the timing to the base class, whose states run after
 * each switch.
 */
#include "game/patterns/guard/YxPatternGuard.h"

#include "game/core/scene/Effects.h"

namespace game
{
DESCRIBE(YxPatternGuard_Throw)
DESCRIBE(YxPatternGuard_Hit, m_particleObj)

Bubble::Traits YxPatternGuard_Hit::BubbleTraits() const
{
    return {.guardsAtOnce = true,
            .listener = TargetVehicle(),
            .loopSound = SOUND_FX::GUARD_ING,
            .endSound = SOUND_FX::GUARD_END,
            .afterglowSeconds = 0.7f};
}

engine::Routine YxPatternGuard_Hit::ACTIVATE_STATE()
{
    // Everything goes off first, so that Burst stays hidden until DISAPEAR_STATE, even if the
    // prefab has it switched on.
    PSObjectActive(m_particleObj, false);
    ShowEffect(m_particleObj, WhileUp, true);
    co_await Bubble::ACTIVATE_STATE();
}

engine::Routine YxPatternGuard_Hit::DISAPEAR_STATE()
{
    ShowEffect(m_particleObj, WhileUp, false);
    ShowEffect(m_particleObj, Burst, true);
    co_await Bubble::DISAPEAR_STATE();
}
}    // namespace game
