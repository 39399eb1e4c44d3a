/*
 * Rolls a ball along the road for a set time, and can also place a mark that removes itself.
 * Launch only stores the velocity and lifetime, and Begin applies the velocity once the body is
 * known to exist. From then on PhysicsStep keeps the ball on the surface, while OnContactBegin
 * tells cars that they were hit. Both update m_LastGroundNormal, which decides where the next step
 * looks for the road.
 */
#include "game/patterns/ice/YxPatternIceBall.h"

#include "engine/physics/Contact.h"
#include "engine/physics/Physics.h"
#include "engine/physics/RigidBody.h"
#include "game/context/RaceLayers.h"
#include "game/context/YxGameGlobals.h"
#include "game/core/HbNotificationCenter.h"
#include "game/core/logs/YxLog.h"
#include "game/core/scene/Effects.h"
#include "game/patterns/Steps.h"
#include "game/triggers/CarContacts.h"
#include "game/vehicle/YxVehicleBase.h"

namespace game
{
DESCRIBE(YxPatternIceBall, m_PrefabExplsion, m_PrefabRoadParticle, m_EffectLifeTime)
DESCRIBE(HbPatternIceTarget, Disapear)

YxPatternIceBall* YxPatternIceBall::Launch(const Prefab& prefab, const glm::vec3& position,
                                           const glm::quat& rotation, const glm::vec3& velocity,
                                           YxVehicleBase* user, float lifeTime)
{
    auto* const ball = Create<YxPatternIceBall>(prefab, position, rotation);
    if (!ball)
        return nullptr;
    ball->m_InitialVelocity = velocity;
    ball->Info().m_ActiveTimes = lifeTime;
    ball->SetFromVehicle(user);
    return ball;
}

void YxPatternIceBall::Begin()
{
    constexpr float SpinSpeed = 10;    // radians per second
    if (!Needs(m_Rigidbody, "collider") || !Needs(m_PrefabExplsion, "m_PrefabExplsion"))
        return Leave();
    // Lifts the limit on spin, so that it can't hold back the speed set below or the spin gained
    // by rolling.
    m_Rigidbody->maxAngularVelocity = engine::Infinity;
    m_Rigidbody->SetVelocity(m_InitialVelocity);
    m_Rigidbody->SetAngularVelocity(Object().RightDirection() * SpinSpeed);
    // The first ray is cast along the car's own downward direction, which also suits a launch from
    // a steep road. Without a user, the normal stays at world up.
    if (const YxVehicleBase* const user = FromVehicle())
        m_LastGroundNormal = user->Object().UpDirection();
    m_RoadParticle = Instantiate(m_PrefabRoadParticle, Object().Position(), Object().Rotation());
    PlayTrail();
    // Done in an end handler and not only in DISAPEAR_STATE, so that a ball that ends early
    // doesn't leave its trail object or the warning sound behind.
    OnEnd(
        [this]
        {
            YxGameGlobals::Sound().StopSoundFx(SOUND_FX::ICEBALL_UP_WARNING);
            if (m_RoadParticle)
                m_RoadParticle->Destroy();
        });
    Enter(State::ACTIVATE);
}

// Moves the trail with the ball. The trail is a separate object, and stays behind where the ball
// leaves the road.
void YxPatternIceBall::LayTrail(bool isOnRoad)
{
    if (isOnRoad && m_RoadParticle)
        m_RoadParticle->SetPosition(Object().Position());
    // The exchange has to come first, because the right side of || is skipped when the left is
    // true, and m_IsOnRoad must be updated on every call. The step on which the ball leaves the
    // road still plays one last burst.
    if (std::exchange(m_IsOnRoad, isOnRoad) || isOnRoad)
        PlayTrail();
}

// Plays a burst. Call repeatedly for a continuous trail.
void YxPatternIceBall::PlayTrail()
{
    if (m_RoadParticle)
        PSChildren(*m_RoadParticle);
}

// Rolls the ball along the road at its current speed, and pulls it down so that it doesn't bounce.
void YxPatternIceBall::PhysicsStep(float seconds)
{
    constexpr float DownwardAcceleration = 10;    // m/s²
    constexpr float TrailReach = 1.4f;            // metres from the ball's centre
    if (CurrentState() != State::ACTIVATE)
        return;
    // Cast against the last known normal and not straight down, so that the ball can follow banked
    // or steep road.
    const engine::RaycastHit ground = engine::Physics::Get().Raycast(
        Object().Position(), -m_LastGroundNormal, engine::Infinity, RoadMask);
    LayTrail(ground && ground.distance < TrailReach);
    // With no road in that direction, the velocity and the last normal stay as they are.
    if (!ground)
        return;
    m_LastGroundNormal = ground.normal;
    const glm::vec3 velocity = m_Rigidbody->Velocity();
    // Turns the velocity into the road plane but keeps its length, so that slopes don't slow the
    // ball: 20 m/s stays 20 m/s. The pull is then added on top, 0.2 m/s towards the road for a
    // step of 0.02 seconds.
    m_Rigidbody->SetVelocity(engine::Normalise(engine::ProjectOnPlane(velocity, ground.normal)) *
                                 engine::Length(velocity) -
                             ground.normal * DownwardAcceleration * seconds);
}

void YxPatternIceBall::OnContactBegin(const engine::Contact& contact)
{
    if (MaskOf(contact.layer) & RoadMask && !contact.points.empty())
        m_LastGroundNormal = contact.points.front().normal;
    YxVehicleBase* const car = CarOf(contact);
    if (!car)
        return;
    // The guard is tested first, so a guarded car gets only the defence event. The collision event
    // comes only from the device that decides the hit, and not while the car's physics is off.
    if (car->m_Effects.IsGuardItem())
        car->Notify(YxVehicleEvent::Type::ITEM_HIT_DEFENSE_EFFECT);
    else if (DecidesHitOn(car) && !car->m_Stops->m_OnPhysicsDisable)
        car->Notify(YxVehicleEvent::Type::ITEM_ICE_BALL_COLLIDE);
}

engine::Routine YxPatternIceBall::ACTIVATE_STATE()
{
    co_await RaceSeconds(Info().m_ActiveTimes);
    PlayEffectOnce(m_PrefabExplsion, Object().Position(), engine::NoRotation);
    Enter(State::DISAPEAR);
}

engine::Routine YxPatternIceBall::DISAPEAR_STATE()
{
    if (IsLocal(FromVehicle()))
        YxGameGlobals::Sound().StopSoundFx(SOUND_FX::ICEBALL_UP_WARNING);
    PlayIfLocal(FromVehicle(), SOUND_FX::ICEBALL_BREAK);
    HbNotificationCenter::instance().PostNotification("HIDEBACKALERTICON");
    PlayTrail();
    EnableRendererRecursive(Object(), false);
    for (engine::Collider* collider : Object().GetAllInSubtree<engine::Collider>())
        collider->SetEnabled(false);    // so that no car hits an invisible ball
    // The object has to outlive the burst, because leaving runs the end handler, which destroys
    // the trail.
    co_await engine::Seconds(m_EffectLifeTime);
    Leave();
}

// --- the mark ---

HbPatternIceTarget* HbPatternIceTarget::Spawn(const Prefab& prefab, const glm::vec3& position,
                                              const glm::vec3& up, float lifeTime)
{
    YxLog::Nor("-------IceTarget----InLifeTime-----------:", lifeTime);
    // Raised along the surface normal and tilted to match it, so that the mark lies parallel to a
    // sloping road.
    auto* const mark = Create<HbPatternIceTarget>(prefab, position + up * m_NormalOffset,
                                                  engine::FromToRotation(engine::Up, up));
    // Begin schedules the end with this value, so it must be set before Begin runs.
    if (mark)
        mark->Info().m_ActiveDuration = lifeTime;
    return mark;
}
}    // namespace game
