/*
 * Works in two steps: a throw pattern is spawned on the user, and its callback, Activate, then
 * puts a bubble around each listed car that is still in the race.
 */
#include "game/patterns/guard/YxItemGuard.h"

#include "game/patterns/Steps.h"
#include "game/patterns/guard/YxPatternGuard.h"
#include "game/vehicle/YxVehicleBase.h"

namespace game
{
DESCRIBE(YxItemGuard)

void YxItemGuard::SpawnPatterns()
{
    YxPatternItemBase::Spawn<YxPatternGuard_Throw>(m_PrefabThrow, FromVehicle(), FromVehicle(),
                                                   *this, {this, &YxItemGuard::Activate});
}

void YxItemGuard::Activate(const SharedPatternInfo& info)
{
    // Once the flag is set, a repeated call can't add a second set of bubbles.
    if (std::exchange(m_IsNetActiveOnce, true))
        return;
    info->m_YxItemBase = this;
    for (const auto& car : m_ListVehicleTarget)
        if (InRace(car))
            YxPatternItemBase::Spawn<YxPatternGuard_Hit>(info, m_Prefab, FromVehicle(), car.Get(),
                                                         {}, {this, &YxItemGuard::Activate_Local});
    PlayForUser(SOUND_FX::GUARD, SOUND_FX::GUARD_UP);
}
}    // namespace game
