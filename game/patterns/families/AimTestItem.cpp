/*
 * Tries an aimed shot at each target in the race without creating a pattern. Launch only asks
 * whether the car could be struck, and if not, starts the routine for the fail message. With no
 * targets it makes a single try at null, which counts as a miss.
 */
#include "game/patterns/families/AimTestItem.h"

#include "engine/object/World.h"
#include "game/patterns/Steps.h"
#include "game/vehicle/YxVehicleBase.h"

namespace game
{
DESCRIBE(AimTestItem)

ThrownItem::Traits AimTestItem::ThrowTraits() const
{
    return {.gesture = Gesture::Forward,
            .delay = MissileValues::m_TimeInterval + BaseThrowInterval()};
}

void AimTestItem::SpawnPatterns()
{
    if (m_ListMissileTarget.empty())
        Launch(nullptr);
    for (const auto& car : m_ListMissileTarget)
        if (InRace(car))
            Launch(car.Get());
}

void AimTestItem::Launch(const YxVehicleBase* target)
{
    if (!CanBeStruck(target))
        Perform(CoroutineDelayedFailMessage());
}

bool AimTestItem::CanBeStruck(const YxVehicleBase* car)
{
    const double now = engine::World::Get().Time().GameTime();
    // Only the local car is ever spared. If unbeatableTime were 2, a hit at 10 would protect it
    // until just before 12; at 12 the difference is no longer below 2.
    return car &&
           !(car->IsVehicleLocal() && now - car->m_Effects.m_ItemLastTimeAffected < unbeatableTime);
}

void AimTestItem::ExecuteByNetwork(YxVehicleBase* from, YxVehicleBase* target,
                                   std::span<const float> itemParameters)
{
    SetFromVehicle(from);
    if (from)
        from->m_Boosts.CancelSpeedUp();
    ClearWhenDone();
}
}    // namespace game
