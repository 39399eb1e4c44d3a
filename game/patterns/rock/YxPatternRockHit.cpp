/*
 * Keeps a car flat and stopped for the time that the rock sets, then undoes both. HbTriggerRock
 * starts it through a function pointer that is set here during static initialisation.
 */
#include "game/patterns/rock/YxPatternRockHit.h"

#include "game/triggers/HbTriggerRock.h"
#include "game/vehicle/YxVehicleBase.h"

namespace game
{
DESCRIBE(YxPatternRockHit)

[[maybe_unused]] static const auto s_RegisteredSpawner = HbTriggerRock::SpawnHit =
    &YxPatternRockHit::Spawn;

void YxPatternRockHit::Spawn(const Prefab& prefab, YxVehicleBase* car, HbTriggerRock& rock)
{
    auto* const hit = CreateAt<YxPatternRockHit>(prefab, car);
    if (!hit)
        return;
    hit->SetTargetVehicle(car);
    hit->Info().m_ActiveDuration = rock.m_FlattenTime;
    // Springs the rock only once the pattern exists, so a failed creation leaves the rock
    // untouched.
    hit->m_FlattenParam = rock.Spring();
}

void YxPatternRockHit::Begin()
{
    if (!TargetVehicle())
        return Leave();
    // Must come before attaching, or the search would find this pattern too and end it.
    for (YxPatternRockHit* older : TargetVehicle()->Object().GetAllInSubtree<YxPatternRockHit>())
        older->Leave();
    AttachTargetVehicle(Object());
    Enter(State::ACTIVATE);
}

engine::Routine YxPatternRockHit::ACTIVATE_STATE()
{
    const engine::Handle<YxVehicleBase> car = TargetVehicle();
    const float seconds = Info().m_ActiveDuration;
    // Cancel items first, because items that end can undo a flattening.
    car->m_Patterns.CancelItem(true);
    car->m_Flattening.SetVehicleFlatten(m_FlattenParam, seconds);
    car->m_Stops.CancelStop();
    car->m_Stops.CoroutineStop(seconds);
    // Lives in the coroutine, so the flag is held through the wait below.
    const engine::Hold rock = car->m_Effects.m_OnTriggerRock.Take();
    // Registered before the wait, so the car is also released if the pattern ends early.
    OnEnd(
        [car]
        {
            if (!car)
                return;
            car->m_Stops.CancelStop();
            car->m_Flattening.StopVehicleFlatten();
        });
    co_await engine::Seconds(seconds);
    Enter(State::DISAPEAR);
}
}    // namespace game
