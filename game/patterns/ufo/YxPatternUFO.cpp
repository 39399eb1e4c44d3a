#include "game/patterns/ufo/YxPatternUFO.h"

#include "game/patterns/Steps.h"
#include "game/vehicle/YxVehicleBase.h"

namespace game
{
DESCRIBE(YxPatternUFOThrow)
DESCRIBE(YxPatternUFOThrowGold)
DESCRIBE(YxPatternUFO)
DESCRIBE(YxPatternUFOGold)

engine::Routine YxPatternUFO::Approach()
{
    co_await engine::Seconds(PlayStart());
}

// Invisible cars report every hit as blocked, so they need a guard, too. For visible cars the
// report is enough, because the hit may already have destroyed the guard.
bool YxPatternUFO::IsWardedOff(const YxVehicleBase& car) const
{
    return m_IsShield_Defence_Block &&
           (car.m_Effects.IsGuardPattern() || !car.m_Effects.m_bIsInvisible);
}

engine::Routine YxPatternUFO::Depart()
{
    PlayIfLocal(TargetVehicle(), ReturnSound());
    co_await engine::Seconds(PlayEnd());
}
}    // namespace game
