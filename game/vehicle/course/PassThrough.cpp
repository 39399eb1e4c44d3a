/*
 * Lets a car drive through other cars or through fences. For cars, an engine::Hold from
 * IgnoreAllCars lasts as long as its owner, either a timed routine or a member, and
 * IgnoreColliderRefresh passes the resulting rule for each pair of cars to the physics engine.
 * Fences work separately: TestDragonFenceOFF switches off single fences and lists them until
 * TestDragonFenceOFF_Clear restores them.
 */
#include "game/vehicle/course/PassThrough.h"

#include "engine/physics/Physics.h"
#include "engine/physics/RigidBody.h"
#include "game/context/RaceLayers.h"
#include "game/context/YxGM.h"
#include "game/context/YxGameGlobals.h"
#include "game/vehicle/YxVehicleBase.h"

namespace game
{
DESCRIBE(PassThrough, IgnoreCollision, IgnoreCollisionToOthersFor)

// Two cars that are both simulated on other devices collide there, not here.
bool PassThrough::CanPassThroughEachOther(const YxVehicleBase& one, const YxVehicleBase& other)
{
    // The rule is symmetric, so a refresh from either car gives the same result for the pair.
    return one.m_PassThrough.IsActive() || other.m_PassThrough.IsActive() ||
           (!one.IsLocalSimulate() && !other.IsLocalSimulate());
}

void PassThrough::IgnoreColliderRefresh()
{
    const YxGM* const master = YxGameGlobals::m_ScriptGM.Get();
    if (!master || !m_Car.m_Chassis->m_ColliderBody)
        return;
    // Pairs that may collide are set too, so a refresh also switches collisions back on.
    for (const engine::Handle<YxVehicleBase>& other : master->Vehicles())
        if (other && other.Get() != &m_Car && other->m_Chassis->m_ColliderBody)
            engine::Physics::Get().SetIgnored(*m_Car.m_Chassis->m_ColliderBody,
                                              *other->m_Chassis->m_ColliderBody,
                                              CanPassThroughEachOther(m_Car, *other));
}

// --- other cars ---

void PassThrough::StartIgnoreCollision(YxVehicleBase& car, float seconds)
{
    car.Start(&PassThrough::IgnoreCollision, seconds);
}

void PassThrough::StopIgnoreCollision(YxVehicleBase& car)
{
    car.Stop(&PassThrough::IgnoreCollision);
}

engine::Routine PassThrough::IgnoreCollision(float seconds)
{
    // The hold is a local of the routine, so it ends with the routine.
    const engine::Hold hold = IgnoreAllCars();
    co_await engine::Seconds(seconds);
}

void PassThrough::IgnoreCollisionToOthers(YxVehicleBase& car, bool ignore)
{
    PassThrough& passThrough = car.m_PassThrough;
    // Assigning an empty hold releases the previous one.
    passThrough.m_IgnoreCollisionToOthersHold =
        ignore ? passThrough.IgnoreAllCars() : engine::Hold();
}

engine::Routine PassThrough::IgnoreCollisionToOthersFor(engine::Handle<YxVehicleBase> car,
                                                        float seconds)
{
    if (!car)
        co_return;
    // The hold belongs to the other car, although this car may run the routine.
    const engine::Hold hold = car->m_PassThrough.IgnoreAllCars();
    co_await engine::Seconds(seconds);
}

void PassThrough::IgnoreCarsAfterFinish()
{
    // Repeated calls keep the first hold.
    if (!m_FinishedHold)
        m_FinishedHold = IgnoreAllCars();
}

// --- fences ---

void PassThrough::TestDragonFenceOFF()
{
    if (!m_Car.m_Effects.m_OnItemEffectDragonRush || !m_Car.m_Chassis->m_ColliderBody)
        return;
    // Looks 3 m ahead, so that the fence is switched off before the car touches it.
    const engine::RaycastHit fence =
        engine::Physics::Get().Raycast(m_Car.BodyPosition(), m_Car.Object().ForwardDirection(), 3,
                                       FenceMask, &m_Car.m_Chassis.Body());
    if (!fence)
        return;
    engine::Physics::Get().SetIgnored(*fence.collider, *m_Car.m_Chassis->m_ColliderBody, true);
    m_ListDragonFence.push_back(fence.collider);
}

void PassThrough::TestDragonFenceOFF_Clear()
{
    // The exchange empties the list before the loop. Fences that no longer exist are skipped.
    for (const engine::Handle<engine::Collider>& fence : std::exchange(m_ListDragonFence, {}))
        if (fence)
            engine::Physics::Get().SetIgnored(*fence, *m_Car.m_Chassis->m_ColliderBody, false);
}
}    // namespace game
