#include "game/vehicle/course/PassThrough.h"

#include "engine/physics/Physics.h"
#include "engine/physics/RigidBody.h"
#include "game/context/RaceLayers.h"
#include "game/context/YxGM.h"
#include "game/context/YxGameGlobals.h"
#include "game/vehicle/YxVehicleBase.h"

namespace game
{
DESCRIBE(PassThrough, IgnoreCollision)

void PassThrough::SetIgnored(const YxVehicleBase& a, const YxVehicleBase& b, bool ignored)
{
    if (a.m_Chassis.m_ColliderBody && b.m_Chassis.m_ColliderBody)
        engine::Physics::Get().SetIgnored(*a.m_Chassis.m_ColliderBody, *b.m_Chassis.m_ColliderBody,
                                          ignored);
}

void PassThrough::ForOthers(const YxVehicleBase& car,
                            const std::function<void(YxVehicleBase& other)>& action)
{
    if (const YxGM* master = YxGameGlobals::m_ScriptGM.Get())
        for (const engine::Handle<YxVehicleBase>& other : master->Vehicles())
            if (other && other.Get() != &car)
                action(*other);
}

void PassThrough::IgnoreCollisionToOthers(YxVehicleBase& target, bool ignore)
{
    TopicsOf(target).m_PassThrough.m_OnIgnoreCollide = ignore;
    ForOthers(m_Car,
              [&](YxVehicleBase& other) {
                  SetIgnored(other, target,
                             ignore || (!other.IsLocalSimulate() && !m_Car.IsLocalSimulate()));
              });
}

void PassThrough::IgnoreColliderRefresh()
{
    ForOthers(m_Car,
              [&](YxVehicleBase& other)
              {
                  SetIgnored(other, m_Car,
                             m_OnIgnoreCollide ||
                                 (!other.IsLocalSimulate() && !m_Car.IsLocalSimulate()));
              });
}

void PassThrough::StartIgnoreCollision(YxVehicleBase& car, float seconds)
{
    m_Car.Stop(&PassThrough::IgnoreCollision);
    m_Car.Start(&PassThrough::IgnoreCollision, engine::Handle<YxVehicleBase>(car), seconds);
}

void PassThrough::StopIgnoreCollision(YxVehicleBase& target)
{
    m_Car.Stop(&PassThrough::IgnoreCollision);
    ForOthers(target, [&](YxVehicleBase& other) { SetIgnored(other, target, false); });
}

engine::Routine PassThrough::IgnoreCollision(engine::Handle<YxVehicleBase> car, float seconds)
{
    if (!car)
        co_return;
    ForOthers(*car, [&](YxVehicleBase& other) { SetIgnored(other, *car, true); });
    co_await engine::Seconds(seconds);
    if (car)
        ForOthers(*car, [&](YxVehicleBase& other) { SetIgnored(other, *car, false); });
}

void PassThrough::TestDragonFenceOFF()
{
    if (!m_Car.m_Effects.m_OnItemEffectDragonRush || !m_Car.m_Chassis.m_ColliderBody)
        return;
    const engine::RaycastHit fence =
        engine::Physics::Get().Raycast(m_Car.BodyPosition(), m_Car.Object().ForwardDirection(), 3,
                                       FenceMask, &m_Car.m_Chassis.Body());
    if (!fence)
        return;
    engine::Physics::Get().SetIgnored(*fence.collider, *m_Car.m_Chassis.m_ColliderBody, true);
    m_ListDragonFence.push_back(fence.collider);
}

void PassThrough::TestDragonFenceOFF_Clear()
{
    if (m_Car.m_Effects.m_OnItemEffectDragonRush)
        return;
    for (const engine::Handle<engine::Collider>& fence : std::exchange(m_ListDragonFence, {}))
        if (fence)
            engine::Physics::Get().SetIgnored(*fence, *m_Car.m_Chassis.m_ColliderBody, false);
}
}    // namespace game
