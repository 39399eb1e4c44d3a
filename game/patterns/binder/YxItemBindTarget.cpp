#include "game/patterns/binder/YxItemBindTarget.h"

#include "engine/object/World.h"
#include "game/patterns/Steps.h"
#include "game/vehicle/YxVehicleBase.h"

namespace game
{
DESCRIBE(YxItemBindTarget, m_PrefabBinder)

ThrownItem::Manner YxItemBindTarget::ThrowManner() const
{
    return {.gesture = Gesture::Forward,
            .delay = MissileValues::m_TimeInterval + BaseThrowInterval()};
}

void YxItemBindTarget::SpawnPatterns()
{
    if (m_ListMissileTarget.empty())
        Launch(nullptr);
    for (const auto& car : m_ListMissileTarget)
        Launch(InRace(car));
}

void YxItemBindTarget::Launch(const YxVehicleBase* target)
{
    if (!CanBeStruck(target))
        Perform(CoroutineDelayedFailMessage());
}

bool YxItemBindTarget::CanBeStruck(const YxVehicleBase* car)
{
    const double now = engine::World::Get().Time().GameTime();
    return car &&
           !(car->IsVehicleLocal() && now - car->m_Effects.m_ItemLastTimeAffected < unbeatableTime);
}

void YxItemBindTarget::ExecuteByNetwork(YxVehicleBase* from, YxVehicleBase* target,
                                        std::span<const float> buildupValues)
{
    SetFromVehicle(from);
    if (from)
        from->CancelSpeedUp();
}
}    // namespace game
