/*
 * Turns physics contacts into pushes, velocity changes and events for one car. ContactBegin picks
 * the reaction by layer: a respawn, a push away from another car, a throw back from a fence or
 * track object, or a landing. ContactStay repeats the throw while the car stays against the
 * obstacle. Fence hits share a counter, a timer and a pending bonus: CarCollisionForce counts the
 * hit and opens the time window, and OnCollisionCount, which must be running as a routine, decides
 * after each physics step whether the next hit gets the bonus.
 */
#include "game/vehicle/course/Collisions.h"

#include "engine/physics/Contact.h"
#include "engine/physics/RigidBody.h"
#include "game/context/RaceLayers.h"
#include "game/context/YxGM.h"
#include "game/context/YxGameGlobals.h"
#include "game/core/logs/YxLog.h"
#include "game/core/motion/Speed.h"
#include "game/vehicle/YxVehicleBase.h"
#include "game/vehicle/items/ItemValues.h"
#include "game/vehicle/tuning/StatValue.h"

namespace game
{
DESCRIBE(Collisions, OnCollisionCount)

// Converts a strength from the stat table, in km/h, to an acceleration in m/s².
static float HitAcceleration(float kilometresPerHour)
{
    // The result lies between 300 and 3100. For example, 36 km/h is 10 m/s and gives 300 + 70 * 10
    // = 1000; from 144 km/h upwards it stays at 3100.
    return 300 + 70 * engine::Clamp(KMHToMPS(kilometresPerHour), 0.0f, 40.0f);
}

void Collisions::Tune()
{
    m_DBDriveCrachForce = HitAcceleration(StatValue("차량과 벽 충돌 힘"));
    m_DBDriveCrachForceCount = engine::Clamp(StatValue("차량과 벽 충돌 횟수"), 0.0f, 10.0f);
    // HitAcceleration returns at least 300, so a tuned bonus is never 0. The code relies on this,
    // because it reads a nonzero m_CarCollisionCountForce as "bonus pending".
    m_DBDriveCrachForceCountToForce = HitAcceleration(StatValue("차량과 벽 충돌 횟수 후 힘"));
    m_DBDriveCrachForceCountTime = engine::Clamp(StatValue("차량과 벽 충돌 시간"), 0.0f, 5.0f);
    m_DBDriveCrachForCarForce = HitAcceleration(StatValue("차량과 차량 충돌 힘"));
}

void Collisions::ContactBegin(const engine::Contact& contact)
{
    // HitFence reads points.front(), so a contact without points must not get past this check.
    if (YxGameGlobals::IsRacePaused() || contact.points.empty())
        return;
    if (contact.layer == m_LayerReset)
    {
        // A reset contact ends here, so the car is neither pushed nor counted as having hit
        // something.
        m_Car.m_Respawn.ForceReset();
        return;
    }
    m_Car.Stop(&Grip::Start_ForceAccelThanDriftEnd);
    if (contact.layer == m_LayerVehicle)
        PushApart(contact);
    else if (contact.layer == m_LayerFence || contact.layer == m_LayerTrackObject)
        HitFence(contact);
    else if (contact.layer == m_LayerRoad || contact.layer == m_LayerRoadSide)
        Land();
}

// Pushes only this car. The other car does the same for itself.
void Collisions::PushApart(const engine::Contact& contact)
{
    constexpr float m_ConstCollideAnimationMagnitude = 2;    // m/s
    const YxVehicleBase* const other = YxGameGlobals::GetVehicleScript(contact.object.Get());
    // Two cars that both have no wheel on the ground don't push each other; one grounded car is
    // enough for the push.
    if (!other || (!m_Car.m_Ground->m_IsWheelGroundedAny && !other->m_Ground->m_IsWheelGroundedAny))
        return;
    engine::RigidBody& body = m_Car.m_Chassis.Body();
    const engine::SceneObject& car = m_Car.Object();
    const glm::vec3 away = engine::Normalise(m_Car.BodyPosition() - other->BodyPosition());
    // If the other car is ahead, `away` points backwards. Flipping `right` too keeps cross(away,
    // right) on the same side of the car, so `level` remains a small tilt and doesn't turn the
    // push over.
    const glm::vec3 right =
        car.RightDirection() * (glm::dot(car.ForwardDirection(), away) < 0 ? -1.0f : 1.0f);

    // Turns the push parallel to the car's floor, so that it doesn't lift the car.
    const glm::quat level =
        engine::FromToRotation(engine::Normalise(glm::cross(away, right)), car.UpDirection());
    m_Car.Push(level * away * m_DBDriveCrachForCarForce);
    // Damps the spin from the impact. With a physics step of 0.02 s the factor is 0.75, which
    // leaves a quarter of the spin.
    body.SetAngularVelocity(
        engine::Lerp(body.AngularVelocity(), glm::vec3(0), m_Car.m_Motion->m_FixedDelta * 37.5f));

    // Slower contacts still push the cars apart, but send no collision event.
    if (engine::Length(contact.relativeVelocity) > m_ConstCollideAnimationMagnitude)
    {
        const bool isRight = FindCollideDirection(contact) == CollideDirection::Right;
        m_Car.Notify(YxVehicleEvent::Type::COLLIDE,
                     {isRight ? CollisionEvent::C1R_VEHICLE : CollisionEvent::C1L_VEHICLE});
    }
    if (m_Car.IsVehicleLocal())
        YxGameGlobals::Camera().Vibration(eVehicleState::COLLISION);
}

void Collisions::HitFence(const engine::Contact& contact)
{
    constexpr float CrawlSpeed = KMHToMPS(5);
    // Restarts the step count, so ContactStay waits three steps after this hit before it pushes
    // again.
    m_CarCollisionCountFence = 0;
    // The drift state is read before ResetDrift is called, so the display depends on whether the
    // car was drifting at impact.
    if (m_Car.IsVehicleLocal() && m_Car.m_Drift->m_OnDriftState)
        YxGameGlobals::Hud().SetActiveCrash();
    m_Car.m_DriftGauge.RevertDriftGain();
    m_Car.m_Drift.ResetDrift();

    m_OnFenceCollision = true;
    const engine::ContactPoint point = contact.points.front();
    CarCollisionForce(point.normal);
    // A car that should be driving but is slower than 5 km/h, about 1.4 m/s, counts as stuck
    // against the fence and is reset.
    if (m_Car.IsPlayerTypeLocalAndAI() && m_Car.m_Drive->m_OnDriving &&
        !m_Car.m_Stops->m_OnStopState && m_Car.m_Motion->m_fVelocityMag < CrawlSpeed)
        m_Car.m_Respawn.ForceReset();
    // A track object causes this event only during the dragon rush effect; a fence always does.
    if (contact.layer == m_LayerFence || m_Car.m_Effects.m_OnItemEffectDragonRush)
    {
        const bool isRight = SideOf(point.position) == CollideDirection::Right;
        m_Car.Notify(YxVehicleEvent::Type::COLLIDE,
                     {isRight ? CollisionEvent::C1R_FENCE : CollisionEvent::C1L_FENCE});
    }
}

// After several fence hits, the next one throws the car back harder.
void Collisions::CarCollisionForce(const glm::vec3& normal)
{
    // With the default values, three hits make OnCollisionCount set the bonus, and the fourth hit
    // uses it here. The bonus must be added before it is cleared below.
    ThrowBack(normal, m_DBDriveCrachForce + m_CarCollisionCountForce);
    if (m_CarCollisionCountForce != 0)
    {
        m_CarCollisionCount = 0;
        m_CarCollisionCountForce = 0;
    }
    // Only the first hit opens the window. Later hits inside it don't extend it.
    if (m_ColliderCountTimer < 0)
        m_ColliderCountTimer = 0;
    ++m_CarCollisionCount;
}

float Collisions::ThrowBack(const glm::vec3& normal, float strength)
{
    const Motion& motion = m_Car.m_Motion;
    const float forwardDotNormal = glm::dot(normal, motion->m_vForwardNor);
    // A car that faces along the fence or away from it gets no push. The returned 0 tells
    // ContactStay so.
    if (forwardDotNormal >= 0)
        return 0;
    constexpr float MaxHeadOnSpeed = 150;    // km/h
    const float angle = engine::AngleBetween(motion->m_vForwardNor, normal);
    // A head-on hit has an angle of 180 degrees and a sine of 0, which is raised to 0.5. At 135
    // degrees the sine is 0.707, which is cut to 0.7. Glancing hits are therefore pushed harder
    // than head-on ones.
    const float fraction = engine::Clamp(std::sin(glm::radians(angle)), 0.5f, 0.7f);
    // A dot product below -0.75 means within about 41 degrees of head-on. The speed is cut before
    // the push, so that the push acts on the reduced velocity.
    if (forwardDotNormal < -0.75f && m_Car.m_Drive->m_CurrentSpeedPerHour > MaxHeadOnSpeed)
        m_Car.SetVelocity(motion->m_vVelocityRotDirect * KMHToMPS(MaxHeadOnSpeed));
    m_Car.Push(normal * fraction * strength);
    m_Car.m_Chassis.Body().SetAngularVelocity(glm::vec3(0));
    return fraction;
}

engine::Routine Collisions::OnCollisionCount()
{
    while (!m_Car.m_Progress->m_IsGoal)
    {
        co_await engine::PhysicsStep();
        // The window's clock stands still while the car is stopped, kinematic or on a jump target.
        // With no window open, the loop leaves the bonus alone, so a pending one waits for the
        // next hit, however late that comes.
        if (m_Car.m_Stops->m_OnStopState || m_Car.m_Chassis.Body().IsKinematic() ||
            m_Car.m_Progress->m_OnJumpTarget || m_ColliderCountTimer < 0)
            continue;
        if (m_CarCollisionCount > 0)
            m_ColliderCountTimer += m_Car.m_Motion->m_FixedDelta;
        const bool isOver = m_ColliderCountTimer >= m_DBDriveCrachForceCountTime;
        const bool hasEnoughHits =
            !isOver && float(m_CarCollisionCount) >= m_DBDriveCrachForceCount;
        // The end of the window takes precedence: if the time runs out in the same step, no bonus
        // is given. Either outcome closes the window.
        m_CarCollisionCountForce = hasEnoughHits ? m_DBDriveCrachForceCountToForce : 0;
        if (isOver || hasEnoughHits)
            m_ColliderCountTimer = -1;
    }
}

void Collisions::ContactStay(const engine::Contact& contact)
{
    if (YxGameGlobals::IsRacePaused() || contact.points.empty() ||
        (contact.layer != m_LayerFence && contact.layer != m_LayerTrackObject))
        return;
    constexpr int StepsBetweenPushes = 3;
    m_OnFenceCollision = true;
    const engine::ContactPoint point = contact.points.front();
    if (++m_CarCollisionCountFence >= StepsBetweenPushes)
    {
        // This calls ThrowBack directly, so a repeated push doesn't count as a hit and doesn't use
        // up a pending bonus.
        if (const float fraction = ThrowBack(point.normal, m_DBDriveCrachForce); fraction > 0)
            YxLog::Nor("mgn : ", fraction * (m_DBDriveCrachForce + m_CarCollisionCountForce));
        m_CarCollisionCountFence = 0;
    }
    if (m_CarCollisionCountForce != 0)
        m_Car.Looks().OnCollisionFenceEffect(point.position);
}

void Collisions::ContactEnd(const engine::Contact& contact)
{
    if (contact.layer == m_LayerFence)
        m_OnFenceCollision = false;
}

// On landing, the car keeps most of the speed that it had in the air.
void Collisions::Land()
{
    constexpr float MaxLandingSpeed = KMHToMPS(220);
    const Motion& motion = m_Car.m_Motion;
    // Road contacts during normal driving end here; only the end of a flight changes the velocity.
    if (!m_Car.m_Ground->m_IsGroundToFly || !m_Car.m_Ground->m_OnFlyState)
        return;
    const float speed = std::min(motion->m_fVelocityMagOld, MaxLandingSpeed);
    glm::vec3 direction = motion->m_vVelocityRotDirect;
    // While the car falls, its direction of travel is mixed in. The sum is normalised below, so
    // this bends the new velocity without adding speed.
    if (motion->m_vVelocityDirect.y < 0)
        direction += motion->m_vVelocityDirectNor;
    m_Car.SetVelocity(engine::Normalise(direction) * speed * m_Car.m_Ground->m_fFlyToRoadDecAccel);
}

CollideDirection Collisions::SideOf(const glm::vec3& point) const
{
    // A point exactly in the middle counts as left.
    const bool isRight =
        glm::dot(point - m_Car.BodyPosition(), m_Car.Object().RightDirection()) > 0;
    return isRight ? CollideDirection::Right : CollideDirection::Left;
}

CollideDirection Collisions::FindCollideDirection(const engine::Contact& contact) const
{
    return contact.object ? SideOf(contact.object->Position()) : CollideDirection::Left;
}

CollideDirection Collisions::FindCollideDirection(const YxVehicleBase& other) const
{
    constexpr float Cosine30 = 0.866f;
    const float forwardCosine =
        glm::dot(engine::Normalise(other.BodyPosition() - m_Car.BodyPosition()),
                 m_Car.Object().ForwardDirection());
    // Within 30 degrees of the car's axis, the other car is ahead or behind. At 10 m forward and 5
    // m right the cosine is 0.894, so it is Ahead; at 10 m and 10 m it is 0.707, so it is Right.
    if (std::abs(forwardCosine) > Cosine30)
        return forwardCosine > 0 ? CollideDirection::Ahead : CollideDirection::Behind;
    return SideOf(other.BodyPosition());
}

void Collisions::UpdateCollisionDetection()
{
    // At 180 km/h a car moves 1 m in a step of 0.02 s, far enough for discrete detection to miss a
    // thin obstacle.
    const float minContinuousSpeed = m_Car.m_Ground->m_IsGroundToFly ? 160 : 180;    // km/h
    m_Car.m_Chassis.Body().collisionMode =
        m_Car.m_Drive->m_CurrentSpeedPerHour >= minContinuousSpeed
            ? engine::CollisionMode::Continuous
            : engine::CollisionMode::Discrete;
}

void Collisions::AddForceWithStiffness(const glm::vec3& force)
{
    engine::RigidBody& body = m_Car.m_Chassis.Body();
    if (body.IsKinematic())
        return;
    // Multiplying by the mass cancels the division by mass in the physics step, which makes
    // `force` an acceleration.
    body.AddForce(force * body.mass);
    m_Car.m_Grip.Slide(0);
}

void Collisions::CollisionObjectProcess(YxVehicleEvent::Type kind, int value)
{
    constexpr float Duration = 1;
    // The slowdown applies to every kind of event; the branches below only choose how the hit is
    // shown. `value` is used for COLLIDE alone.
    m_Car.m_SlowDowns.StartSlowDown(CreateSlowDownParameter(0, HammerValues::m_SlowdownPerSec,
                                                            Duration,
                                                            HammerValues::m_SpeedOnSlowDown),
                                    true);
    if (kind == YxVehicleEvent::Type::COLLIDE)
        m_Car.Notify(kind, {value});
    else if (kind == YxVehicleEvent::Type::ITEM_HAMMER_UPGRADE_HITTED)
    {
        if (m_Car.IsVehicleLocal())
            m_Car.Notify(YxVehicleEvent::Type::ITEM_HAMMER_CAMERA_CRASH);
        m_Car.Notify(YxVehicleEvent::Type::ITEM_ANI_HAMMER_HIT1);
    }
    else if (kind == YxVehicleEvent::Type::ITEM_HAMMER_HITTED)
        m_Car.m_Flattening.SetVehicleFlatten(Duration);
    else
        m_Car.Notify(kind, {0});
    m_Car.m_Hits.ShakeCamera(false);
}

}    // namespace game
