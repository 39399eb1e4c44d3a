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

// True if a guard blocked the hit, not just the car's invisibility. A visible car must have had a
// guard, even if the hit has already destroyed it.
bool YxPatternUFO::IsWardedOff(const YxVehicleBase& car) const
{
    return m_IsShield_Defence_Block &&
           (car.m_Effects.IsGuardPattern() || !car.m_Effects.m_bIsInvisible);
}

engine::Routine YxPatternUFO::Depart()
{
    PlayIfLocal(TargetVehicle(), DepartSound());
    co_await engine::Seconds(PlayEnd());
}
}    // namespace game
