/*
 * Turns the physics contacts of one car into game effects: pushes away from other cars, throws
 * back from fences, landings and resets. ContactBegin sorts a new contact by layer, ContactStay
 * goes on pushing a car that leans on a fence, and ContactEnd drops the fence flag.
 * CarCollisionForce and the routine OnCollisionCount share a hit count, a timer and a bonus force:
 * the first counts hits and spends the bonus, the second grants it, so the bonus needs that
 * routine to be running. The remaining methods switch collisions off and on between pairs of cars,
 * or between the car and a fence.
 */
#include "game/vehicle/Collisions.h"

#include "engine/physics/Contact.h"
#include "engine/physics/Physics.h"
#include "engine/physics/RigidBody.h"
#include "game/context/RaceLayers.h"
#include "game/context/YxGM.h"
#include "game/context/YxGameGlobals.h"
#include "game/core/logs/YxLog.h"
#include "game/vehicle/YxVehicleBase.h"

namespace game
{
DESCRIBE(Collisions, OnCollisionCount, IgnoreCollision)

namespace
{
bool IsRacePaused()
{
    // Without a game master the race counts as running, so contacts are still handled.
    const YxGM* const master = YxGameGlobals::m_ScriptGM.Get();
    return master && master->IsPause();
}
}    // namespace

void Collisions::ContactBegin(const engine::Contact& contact)
{
    // HitFence reads the first contact point without a check of its own, so a contact without
    // points has to end here.
    if (IsRacePaused() || contact.points.empty())
        return;
    // A reset replaces every other reaction, so this layer is tested before the car's routines or
    // speed are touched.
    if (contact.layer == m_LayerReset)
    {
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

// Each of the two cars does this for itself.
void Collisions::PushApart(const engine::Contact& contact)
{
    constexpr float m_ConstCollideAnimationMagnitude = 2;    // m/s
    const YxVehicleBase* const other = YxGameGlobals::GetVehicleScript(contact.object.Get());
    // One car with a wheel on the ground is enough for a push. If both are in the air, or the
    // other object is no vehicle, nothing happens.
    if (!other || (!m_Car.m_Ground.m_IsWheelGroundedAny && !other->m_Ground.m_IsWheelGroundedAny))
        return;
    engine::RigidBody& body = m_Car.m_Chassis.Body();
    const engine::SceneObject& car = m_Car.Object();
    const glm::vec3 away = engine::Normalise(m_Car.BodyPosition() - other->BodyPosition());
    // The sign follows the side on which the other car lies. If it is ahead, both away and right
    // point the opposite way, and their cross product keeps its direction. Without the flip, the
    // rotation below would turn the push upside down for one of the two cases.
    const glm::vec3 right =
        car.RightDirection() * (glm::dot(car.ForwardDirection(), away) < 0 ? -1.0f : 1.0f);

    // Turned into the car's own plane, so that nobody is lifted.
    const glm::quat level =
        engine::FromToRotation(engine::Normalise(glm::cross(away, right)), car.UpDirection());
    m_Car.Push(level * away * m_DBDriveCrachForCarForce);
    // Takes out a share of the spin that grows with the physics step. At a step of 0.02 s the
    // share is 0.02 * 37.5 = 0.75, so a quarter of the spin is left.
    body.SetAngularVelocity(
        engine::Lerp(body.AngularVelocity(), glm::vec3(0), m_Car.m_Motion.m_FixedDelta * 37.5f));

    // Light touches still push the cars apart, but they play no collision animation.
    if (engine::Length(contact.relativeVelocity) > m_ConstCollideAnimationMagnitude)
    {
        // The vector -away points to the other car, so a positive product means that it was hit on
        // the right side.
        const bool isRight = glm::dot(-away, car.RightDirection()) > 0;
        m_Car.Notify(YxVehicleEvent::Type::COLLIDE,
                     {isRight ? CollisionEvent::C1R_VEHICLE : CollisionEvent::C1L_VEHICLE});
    }
    if (m_Car.IsVehicleLocal())
        YxGameGlobals::Camera().Vibration(eVehicleState::COLLISION);
}

void Collisions::HitFence(const engine::Contact& contact)
{
    constexpr float Crawling = 5 * KilometresPerHour;
    // The count of ContactStay starts again, because this first hit gives its own throw below.
    m_CarCollisionCountFence = 0;
    if (m_Car.IsVehicleLocal())
    {
        if (m_Car.m_Drift.m_OnDriftState)
            YxGameGlobals::Hud().SetActiveCrash();
        YxGameGlobals::Hud().SetDriftActionResult(false);
    }
    // Takes back what the current drift has earned. DriftGauge refreshes the saved value while the
    // car isn't drifting, so it holds the gauge from just before the drift.
    m_Car.m_DriftGauge.m_DriftGaugeAccum = m_Car.m_DriftGauge.m_DriftGaugeAccumBefore;
    m_Car.m_Drift.ResetDrift();

    m_OnFenceCollision = true;
    const engine::ContactPoint point = contact.points.front();
    CarCollisionForce(point.normal);
    // A car that touches a fence below 5 km/h, about 1.4 m/s, is put back on the track instead of
    // being left to scrape along. Remote cars and cars in the stop state are left out.
    if (m_Car.m_PlayerType != DqPlayerType::REMOTE && !m_Car.m_SlowDowns.m_OnStopState &&
        m_Car.m_Motion.m_fVelocityMag < Crawling)
        m_Car.m_Respawn.ForceReset();
    // A track object gives this event only during the Dragon Rush effect; a fence gives it in any
    // case.
    if (contact.layer == m_LayerFence || m_Car.m_HeldItems.m_OnItemEffectDragonRush)
    {
        const bool isRight =
            glm::dot(point.position - m_Car.BodyPosition(), m_Car.Object().RightDirection()) > 0;
        m_Car.Notify(YxVehicleEvent::Type::COLLIDE,
                     {isRight ? CollisionEvent::C1R_FENCE : CollisionEvent::C1L_FENCE});
    }
}

// Several hits within a second make the next throw stronger.
void Collisions::CarCollisionForce(const glm::vec3& normal)
{
    // The throw uses the bonus before the lines below clear it, so one bonus strengthens exactly
    // one throw.
    ThrowBack(normal, m_DBDriveCrachForce + m_CarCollisionCountForce);
    if (m_CarCollisionCountForce != 0)
    {
        m_CarCollisionCount = 0;
        m_CarCollisionCountForce = 0;
    }
    // A negative timer means that no time is being measured. The first hit after that starts it at
    // zero, and later hits leave it running.
    if (m_ColliderCountTimer < 0)
        m_ColliderCountTimer = 0;
    // Counted after the clearing above, so a strengthened hit is itself the first of the next
    // series.
    ++m_CarCollisionCount;
}

// Pushes the car along the surface normal, and does nothing if the car already faces along the
// surface or away from it.
void Collisions::ThrowBack(const glm::vec3& normal, float strength)
{
    const Motion& motion = m_Car.m_Motion;
    // For unit vectors this is the cosine of the angle between heading and normal: -1 is a head-on
    // hit, 0 a heading parallel to the surface.
    const float into = glm::dot(normal, motion.m_vForwardNor);
    if (into >= 0)
        return;
    constexpr float Fast = 150;    // km/h
    const float angle = engine::AngleBetween(motion.m_vForwardNor, normal);
    // The sine is small for a head-on hit and large for a grazing one, and the clamp keeps the two
    // close. At 180 degrees the sine is 0 and the share 0.5; at 120 degrees it is 0.87 and the
    // share 0.7.
    const float share = engine::Clamp(std::sin(glm::radians(angle)), 0.5f, 0.7f);
    // A nearly frontal hit, within about 41 degrees of head-on, also cuts the speed to 150 km/h.
    // Slower cars keep theirs, so this can't speed a car up.
    if (into < -0.75f && m_Car.m_Drive.m_CurrentSpeedPerHour > Fast)
        m_Car.SetVelocity(motion.m_vVelocityRotDirect * (Fast * KilometresPerHour));
    m_Car.Push(normal * share * strength);
    // Removes the spin that the impact gave, so the car doesn't go on turning after the throw.
    m_Car.m_Chassis.Body().SetAngularVelocity(glm::vec3(0));
}

// Runs until the goal and decides once per physics step whether the hits so far have earned the
// bonus that CarCollisionForce spends.
engine::Routine Collisions::OnCollisionCount()
{
    while (!m_Car.IsGoal())
    {
        co_await engine::PhysicsStep();
        // In these states the timer stands still and the bonus isn't judged again. With a negative
        // timer this also protects a bonus already granted: it waits for the next throw instead of
        // being recalculated.
        if (m_Car.m_SlowDowns.m_OnStopState || m_Car.m_Chassis.Body().IsKinematic() ||
            m_Car.m_Progress.m_OnJumpTarget || m_ColliderCountTimer < 0)
            continue;
        if (m_CarCollisionCount > 0)
            m_ColliderCountTimer += m_Car.m_Motion.m_FixedDelta;
        const bool isOver = m_ColliderCountTimer >= m_DBDriveCrachForceCountTime;
        // Running out of time wins: if the limit and the needed count are reached in the same
        // step, there is no bonus.
        const bool isEnough = !isOver && float(m_CarCollisionCount) >= m_DBDriveCrachForceCount;
        m_CarCollisionCountForce = isEnough ? m_DBDriveCrachForceCountToForce : 0;
        if (isOver || isEnough)
            m_ColliderCountTimer = -1;
    }
}

void Collisions::ContactStay(const engine::Contact& contact)
{
    // Contacts with the road, the roadside or other cars need no lasting reaction, so they end
    // here.
    if (IsRacePaused() || contact.points.empty() ||
        (contact.layer != m_LayerFence && contact.layer != m_LayerTrackObject))
        return;
    constexpr int PushedEachTime = 3;
    // Set again with each report, since ContactEnd clears the flag for one fence even if the car
    // still touches another.
    m_OnFenceCollision = true;
    const engine::ContactPoint point = contact.points.front();
    // Two reports pass without a push and the third throws the car back with the plain force,
    // without the bonus for repeated hits. Then the count begins again.
    if (++m_CarCollisionCountFence >= PushedEachTime)
    {
        ThrowBack(point.normal, m_DBDriveCrachForce);
        m_CarCollisionCountFence = 0;
    }
    m_Car.Looks().OnCollisionFenceEffect(point.position);
}

void Collisions::ContactEnd(const engine::Contact& contact)
{
    if (contact.layer == m_LayerFence)
        m_OnFenceCollision = false;
}

// A landing keeps the speed that the car had in the air, less a little.
void Collisions::Land()
{
    constexpr float FastestLanding = 220 * KilometresPerHour;
    Motion& motion = m_Car.m_Motion;
    // Normal driving also makes road contacts, so without both flags a car on the ground would
    // have its speed rewritten.
    if (!m_Car.m_Ground.m_IsGroundToFly || !m_Car.m_Ground.m_OnFlyState)
        return;
    // The cap is written into the shared Motion, so the stored speed stays limited after the
    // landing too.
    motion.m_fVelocityMagOld = std::min(motion.m_fVelocityMagOld, FastestLanding);
    glm::vec3 direction = motion.m_vVelocityRotDirect;
    // The downward part is mixed in only while the car falls. The sum is normalised below, so it
    // changes the direction but not the speed.
    if (motion.m_vVelocityDirect.y < 0)
        direction += motion.m_vVelocityDirectNor;
    m_Car.SetVelocity(engine::Normalise(direction) * motion.m_fVelocityMagOld *
                      m_Car.m_Ground.m_fFlyToRoadDecAccel);
}

void Collisions::UpdateCollisionDetection()
{
    // Continuous detection costs more, so it is kept for speeds at which a car could pass through
    // a thin fence between two steps. At 180 km/h it moves 50 m/s, which is a metre in a step of
    // 0.02 s.
    const float fast = m_Car.m_Ground.m_IsGroundToFly ? 160 : 180;    // km/h
    m_Car.m_Chassis.Body().collisionMode = m_Car.m_Drive.m_CurrentSpeedPerHour >= fast
                                               ? engine::CollisionMode::Continuous
                                               : engine::CollisionMode::Discrete;
}

void Collisions::AddForceWithStiffness(const glm::vec3& force)
{
    engine::RigidBody& body = m_Car.m_Chassis.Body();
    if (body.IsKinematic())
        return;
    // Multiplied by the mass, so the caller's value acts as an acceleration and moves light and
    // heavy cars alike.
    body.AddForce(force * body.mass);
    m_Car.m_Grip.SetStiffnessSideway(0);
}

void Collisions::CollisionObjectProcess(YxVehicleEvent::Type kind, int value)
{
    constexpr float Braking = 150;    // km/h per second
    constexpr float BrakedTo = 30;    // km/h
    // The slowdown comes first and applies to each kind of event; the branches below only choose
    // what is announced.
    m_Car.m_SlowDowns.StartSlowDown(CreateSlowDownParameter(0, Braking, 1, BrakedTo), true);
    // Only this kind passes the caller's value on. For the hammer it is dropped, and other kinds
    // send 0.
    if (kind == YxVehicleEvent::Type::COLLIDE)
        m_Car.Notify(kind, {value});
    else if (kind == YxVehicleEvent::Type::ITEM_HAMMER_UPGRADE_HITTED)
    {
        if (m_Car.IsVehicleLocal())
            m_Car.Notify(YxVehicleEvent::Type::ITEM_HAMMER_CAMERA_CRASH);
        m_Car.Notify(YxVehicleEvent::Type::ITEM_ANI_HAMMER_HIT1);
    }
    else
        m_Car.Notify(kind, {0});
    if (m_Car.IsVehicleLocal())
        YxGameGlobals::Camera().Shake(0.55f, {-0.3f, -0.15f, -0.3f}, {0.3f, 0.15f, 0.3f});
}

// --- passing through others ---

void Collisions::SetIgnored(const YxVehicleBase& a, const YxVehicleBase& b, bool ignored)
{
    // A car may have no collider body yet or any more, and a pair needs both.
    if (a.m_Chassis.m_ColliderBody && b.m_Chassis.m_ColliderBody)
        engine::Physics::Get().SetIgnored(*a.m_Chassis.m_ColliderBody, *b.m_Chassis.m_ColliderBody,
                                          ignored);
}

void Collisions::ForOthers(const YxVehicleBase& car,
                           const std::function<void(YxVehicleBase& other)>& action)
{
    if (const YxGM* master = YxGameGlobals::m_ScriptGM.Get())
        for (const engine::Handle<YxVehicleBase>& other : master->Vehicles())
            if (other && other.Get() != &car)
                action(*other);
}

// Stores the choice in the target's own Collisions, so that a later IgnoreColliderRefresh of that
// car comes to the same result.
void Collisions::IgnoreCollisionToOthers(YxVehicleBase& target, bool ignore)
{
    target.m_Collisions.m_OnIgnoreCollide = ignore;
    ForOthers(m_Car,
              [&](YxVehicleBase& other) {
                  // Two cars that are both simulated elsewhere ignore each other even when ignore
                  // is false.
                  SetIgnored(other, target,
                             ignore || (!other.IsLocalSimulate() && !m_Car.IsLocalSimulate()));
              });
}

void Collisions::IgnoreColliderRefresh()
{
    ForOthers(m_Car,
              [&](YxVehicleBase& other)
              {
                  SetIgnored(other, m_Car,
                             m_OnIgnoreCollide ||
                                 (!other.IsLocalSimulate() && !m_Car.IsLocalSimulate()));
              });
}

void Collisions::StartIgnoreCollision(YxVehicleBase& car, float seconds)
{
    // An earlier run has to end first, or its shorter wait could switch collisions on again in the
    // middle of the new one.
    m_Car.Stop(&Collisions::IgnoreCollision);
    // The routine outlives this call, so it gets a handle that it can test instead of a reference.
    m_Car.Start(&Collisions::IgnoreCollision, engine::Handle<YxVehicleBase>(car), seconds);
}

void Collisions::StopIgnoreCollision(YxVehicleBase& target)
{
    m_Car.Stop(&Collisions::IgnoreCollision);
    // A stopped routine never reaches its second half, so the collisions have to be restored here.
    ForOthers(target, [&](YxVehicleBase& other) { SetIgnored(other, target, false); });
}

engine::Routine Collisions::IgnoreCollision(engine::Handle<YxVehicleBase> car, float seconds)
{
    if (!car)
        co_return;
    ForOthers(*car, [&](YxVehicleBase& other) { SetIgnored(other, *car, true); });
    co_await engine::Seconds(seconds);
    // The car may have been destroyed during the wait, so the handle is tested again.
    if (car)
        ForOthers(*car, [&](YxVehicleBase& other) { SetIgnored(other, *car, false); });
}

void Collisions::TestDragonFenceOFF()
{
    if (!m_Car.m_HeldItems.m_OnItemEffectDragonRush || !m_Car.m_Chassis.m_ColliderBody)
        return;
    // Looks 3 units ahead, so that the fence is switched off before the car reaches it. The car's
    // own body is left out, since the ray starts inside it.
    const engine::RaycastHit fence =
        engine::Physics::Get().Raycast(m_Car.BodyPosition(), m_Car.Object().ForwardDirection(), 3,
                                       FenceMask, &m_Car.m_Chassis.Body());
    if (!fence)
        return;
    engine::Physics::Get().SetIgnored(*fence.collider, *m_Car.m_Chassis.m_ColliderBody, true);
    // Remembered so that TestDragonFenceOFF_Clear can undo it. A fence found in several calls may
    // be listed more than once, and restoring it twice changes nothing.
    m_ListDragonFence.push_back(fence.collider);
}

void Collisions::TestDragonFenceOFF_Clear()
{
    if (m_Car.m_HeldItems.m_OnItemEffectDragonRush)
        return;
    // The exchange empties the member and leaves the old list to the loop, so a second call finds
    // nothing to restore. Fences destroyed in the meantime are skipped.
    for (const engine::Handle<engine::Collider>& fence : std::exchange(m_ListDragonFence, {}))
        if (fence)
            engine::Physics::Get().SetIgnored(*fence, *m_Car.m_Chassis.m_ColliderBody, false);
}
}    // namespace game
