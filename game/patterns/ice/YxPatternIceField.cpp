/*
 * Lays a trigger volume on the road and ices the cars that enter it. Begin prepares the volume,
 * ACTIVATE_STATE opens the field for hits, and DISAPEAR_STATE fades it out. OnTriggerEnter hands a
 * caught car back to the item, which spawns the ice around it. The states and the trigger share
 * m_IsCaptureState, which controls reporting but not freezing.
 */
#include "game/patterns/ice/YxPatternIceField.h"

#include "engine/physics/SphereCollider.h"
#include "engine/render/Projector.h"
#include "game/context/YxGameGlobals.h"
#include "game/core/scene/Effects.h"
#include "game/patterns/ItemEvents.h"
#include "game/patterns/Steps.h"
#include "game/patterns/ice/YxItemIceBall.h"
#include "game/track/YxRoadPlane.h"
#include "game/triggers/CarContacts.h"
#include "game/vehicle/YxVehicleBase.h"

namespace game
{
DESCRIBE(YxPatternIceField, m_CaptureRadius, m_IceObject)

YxPatternIceField* YxPatternIceField::Spawn(const Prefab& prefab, YxItemIceBall& item,
                                            const RoadPoint& point, float lifeTime, bool isUpgraded)
{
    // Normalised so that Height is in metres, whatever the length of the given normal.
    const glm::vec3 up = engine::Normalise(point.normal);
    auto* const field = Create<YxPatternIceField>(prefab, point.position + up * Height,
                                                  engine::LookRotation(-up, point.forward));
    if (!field)
        return nullptr;
    field->SetInfo(item, item.FromVehicle(), nullptr, {});
    field->Info().m_ActiveDuration = lifeTime;
    field->m_Upgrade = isUpgraded;
    return field;
}

void YxPatternIceField::Begin()
{
    auto* const volume = Object().GetInSubtree<engine::SphereCollider>();
    if (!Needs(volume, "SphereCollider"))
        return Leave();
    // Set here whatever the prefab says: cars must pass through the volume, and be noticed as they
    // do.
    volume->trigger = true;
    volume->radius = m_CaptureRadius;
    Enter(State::ACTIVATE);
}

engine::Routine YxPatternIceField::ACTIVATE_STATE()
{
    m_IsCaptureState = true;
    PlayIfLocal(FromVehicle(), SOUND_FX::ICEBALL_BOMB);
    co_await engine::Seconds(Info().m_ActiveTimes);
    Enter(State::DISAPEAR);
}

engine::Routine YxPatternIceField::DISAPEAR_STATE()
{
    constexpr float StepSeconds = 0.02f;
    constexpr float MinMarkSize = 0.5f;
    PlayStopPSChildren(Object(), false);
    if (m_IceObject)
        EnableRendererRecursive(*m_IceObject, false);

    // Held as a handle and tested on every step, since the projector could go away during a wait.
    const engine::Handle mark = Object().GetInSubtree<engine::Projector>();
    const float seconds = Info().m_DispearTime;
    const float start = YxGameGlobals::GetRealTime();
    // Reads the clock instead of counting steps, because a wait can last longer than StepSeconds.
    for (float time = 0; time <= seconds; time = YxGameGlobals::GetRealTime() - start)
    {
        if (mark && mark->HalfHeight() >= MinMarkSize)
            mark->SetHalfHeight(mark->HalfHeight() - 10 * seconds * StepSeconds);
        // Hits still count in the first half of the fade. If it lasts 2 seconds, a car that enters
        // after 1.5 seconds is frozen but not reported.
        m_IsCaptureState = time <= seconds / 2;
        co_await engine::Seconds(StepSeconds);
    }
    Leave();
}

// Every device freezes the car and shows the hit in the HUD. Only the device that drives the car
// reports the result.
void YxPatternIceField::OnTriggerEnter(engine::Collider& other)
{
    YxVehicleBase* const car = CarOf(other);
    if (!car || car->m_Progress->m_IsGoal || car->m_Hits.CheckSnowFightPassive())
        return;
    const bool reports = DecidesHitOn(car) && m_IsCaptureState && !car->m_Stops->m_OnPhysicsDisable;
    // Comes before the ice is spawned, so that a guarded car is never frozen. Its defence is shown
    // only by the device that would have reported the hit.
    if (car->m_Effects.IsGuardItem())
    {
        if (reports)
            ShowDefence(*car);
        return;
    }
    // The field can outlast its item or its user, and without both there is no ice to spawn.
    auto* const item = dynamic_cast<YxItemIceBall*>(Info().m_YxItemBase.Get());
    if (!item || !FromVehicle())
        return;
    item->SpawnPoly(*car, m_PatternInfo);
    Hitting(*this, *car);
    if (reports)
        ReportSuccess(DqItemType::ICEBALL);
}

void YxPatternIceField::ShowDefence(YxVehicleBase& car)
{
    car.Notify(YxVehicleEvent::Type::ITEM_HIT_DEFENSE_EFFECT);
    car.m_Hits.SendNotiDefenceSuccess();
    // Only the deciding device gets here, so in multiplayer it has to tell the others.
    if (YxGameGlobals::OnMultiPlay())
        IceFieldDefended.Send(car.m_PlayerSlot);
}
}    // namespace game
