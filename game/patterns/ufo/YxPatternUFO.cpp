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

// True if the car has blocked the hit, unless only its invisibility blocked it. A visible car's
// guard isn't checked, because the hit may already have destroyed it.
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
