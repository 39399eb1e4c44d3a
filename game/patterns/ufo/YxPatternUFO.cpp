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

// An invisible car also reports a block, which only counts if the car is guarded, too. Visible cars
// aren't checked for a guard, because this hit may just have destroyed it.
bool YxPatternUFO::IsWardedOff(const YxVehicleBase& car) const
{
    return m_IsShield_Defence_Block &&
           (car.m_Effects.IsGuardPattern() || !car.m_Effects.m_bIsInvisible);
}

engine::Routine YxPatternUFO::Depart()
{
    PlayFor(TargetVehicle(), ReturnSound());
    co_await engine::Seconds(PlayEnd());
}
}    // namespace game
