/*
 * Works in two steps: a throw pattern for the user, and, when that calls back, a protection
 * pattern for each target.
 */
#include "game/patterns/remover/YxItemRemover.h"

#include "game/patterns/Steps.h"
#include "game/patterns/remover/YxPatternRemover.h"

namespace game
{
DESCRIBE(YxItemRemover, m_PrefabRemover_Throw, m_PrefabRemover_Hit)

void YxItemRemover::SpawnPatterns()
{
    YxPatternItemBase::Spawn<YxPatternRemover_Throw>(
        m_PrefabRemover_Throw, FromVehicle(), FromVehicle(), *this, {this, &YxItemRemover::Spawn});
}

void YxItemRemover::Spawn(const SharedPatternInfo& info)
{
    // Activate is overloaded, so the typed pointer picks the version that takes a list of cars.
    void (YxItemRemover::*activate)(const SharedPatternInfo&, const CarList&) =
        &YxItemRemover::Activate;
    ThrownItem::Spawn(info);
    // InRace may yield no car. YxPatternRemover_Hit leaves at once if it has no target.
    for (const auto& car : m_ListVehicleTarget)
        YxPatternItemBase::Spawn<YxPatternRemover_Hit>(info, m_PrefabRemover_Hit, FromVehicle(),
                                                       InRace(car), {}, {this, activate});
    PlayForUser(SOUND_FX::GUARD, SOUND_FX::GUARD_UP);
}
}    // namespace game
