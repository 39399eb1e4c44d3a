/*
 * Puts the stun on the given car and returns what SpawnOn gives.
 */
#include "game/patterns/hammer/YxPatternHammerStun.h"

namespace game
{
DESCRIBE(YxPatternHammerStun)

YxPatternHammerStun* YxPatternHammerStun::Spawn(const Prefab& prefab, YxVehicleBase* car)
{
    return SpawnOn<YxPatternHammerStun>(car, prefab, nullptr);
}
}    // namespace game
