/*
 * Goes through an item's targets and shows a delayed failure message for those that can't be
 * struck. SpawnPatterns passes each target still in the race to Launch, which asks CanBeStruck.
 */
#include "game/patterns/families/TargetCheckingItem.h"

#include "engine/object/World.h"
#include "game/patterns/Steps.h"
#include "game/vehicle/YxVehicleBase.h"

namespace game
{
DESCRIBE(TargetCheckingItem)

ThrownItem::Traits TargetCheckingItem::ThrowTraits() const
{
    return {.gesture = Gesture::Forward,
            .delay = MissileValues::m_TimeInterval + BaseThrowInterval()};
}

void TargetCheckingItem::SpawnPatterns()
{
    // Without targets, the null launch still produces the failure message.
    if (m_ListMissileTarget.empty())
        Launch(nullptr);
    for (const auto& car : m_ListMissileTarget)
        if (InRace(car))
            Launch(car.Get());
}

void TargetCheckingItem::Launch(const YxVehicleBase* target)
{
    if (!CanBeStruck(target))
        Perform(CoroutineDelayedFailMessage());
}

bool TargetCheckingItem::CanBeStruck(const YxVehicleBase* car)
{
    const double now = engine::World::Get().Time().GameTime();
    // Only the local player's car is spared for unbeatableTime after its last hit; for other cars,
    // any non-null target passes.
    return car &&
           !(car->IsVehicleLocal() && now - car->m_Effects.m_ItemLastTimeAffected < unbeatableTime);
}

void TargetCheckingItem::ExecuteByNetwork(YxVehicleBase* from, YxVehicleBase* target,
                                          std::span<const float> itemParameters)
{
    // A use from the network launches nothing here: it records the user, ends its speed-up and
    // clears the item.
    SetFromVehicle(from);
    if (from)
        from->m_Boosts.CancelSpeedUp();
    ClearWhenDone();
}
}    // namespace game
