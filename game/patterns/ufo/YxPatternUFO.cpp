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

// A guard destroyed by this hit is already gone, so a block counts unless the car is only
// invisible.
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
