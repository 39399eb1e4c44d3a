/*
 * Moves a car to the exit, turns its speed to the exit's direction and starts a boost there.
 * OnTriggerEnter moves the car first and boosts it last, as MoveToExit overwrites the velocity.
 * The boost values are static, so one TuneFor call changes all portals.
 */
#include "game/triggers/carriers/HbTriggerPotal.h"

#include "engine/base/Log.h"
#include "engine/physics/SphereCollider.h"
#include "game/core/motion/Speed.h"
#include "game/data/tables/tagCarPartsInfo.h"
#include "game/vehicle/YxVehicleBase.h"

namespace game
{
DESCRIBE(HbTriggerPotal, m_TargetTransform, is_body_effect_Type)

void HbTriggerPotal::TuneFor(const tagCarPartsInfo& body)
{
    m_PecentOfSpeedUp = body.f_portal_booster_spped;
    m_SpeedUpRatioPerHour = body.f_portal_booster_accel;
    m_SpeedUpDuration = body.f_portal_booster_time;
}

void HbTriggerPotal::OnStart()
{
    YxTrigger::OnStart();
    if (!m_TargetTransform)
        engine::Warn(Object().Name() + ": the portal has no exit, cars drive through it");
}

void HbTriggerPotal::OnTriggerEnter(engine::Collider& other)
{
    YxVehicleBase* const car = CarOf(other);
    // Cars simulated elsewhere are left alone here, and without an exit nothing happens, not even
    // the effects.
    if (!car || !car->IsLocalSimulate() || !m_TargetTransform || IsGrazedInRush(*car))
        return;
    MoveToExit(*car);
    YxTrigger::OnTriggerEnter(other);
    if (car->IsVehicleLocal())
        car->Notify(YxVehicleEvent::Type::ITEM_WARP_CAMERA_EFFECT);
    car->SendWarp();
    Boost(*car);
}

// During a dragon rush, a round portal ignores cars whose centre is still outside when they touch
// it.
bool HbTriggerPotal::IsGrazedInRush(const YxVehicleBase& car) const
{
    // A portal without a sphere collider has no radius to compare, so it also takes every car in a
    // rush.
    const auto* const sphere = Get<engine::SphereCollider>();
    return car.IsInRush() && sphere &&
           engine::Distance(car.BodyPosition(), Object().Position()) > sphere->radius;
}

void HbTriggerPotal::MoveToExit(YxVehicleBase& car) const
{
    car.m_Drift.ResetDrift();
    car.Teleport(m_TargetTransform->Position(), m_TargetTransform->Rotation());
    // The cap drops speed above the car's default maximum: a car at 150 km/h with a maximum of 120
    // leaves at 120. The forward direction must be read after Teleport, so that it is the exit's.
    const float speed =
        std::min(car.m_Drive->m_CurrentSpeedPerHour, car.m_Drive->m_MaxSpeedPerHourDefault);
    car.SetVelocity(car.Object().ForwardDirection() * KMHToMPS(speed));
}

void HbTriggerPotal::Boost(YxVehicleBase& car) const
{
    car.m_Boosts.CancelSpeedUp();
    car.m_Boosts.CoroutineSpeedUp(CreateSpeedUpParameter(
        KMHToMPS(m_PecentOfSpeedUp), KMHToMPS(m_SpeedUpRatioPerHour), m_SpeedUpDuration,
        glm::vec3(0), BOOST::INSTANT, static_cast<int>(is_body_effect_Type)));
}
}    // namespace game
