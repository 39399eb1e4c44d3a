/*
 * Flies a missile through a chain of coroutine states, each of which steers the body by setting
 * its velocity and then enters the next. With a target, THROW leads to CONNECTION and then
 * ACTIVATE, where Strike() picks the outcome; a reflection swaps user and target and starts again
 * at THROW. When there is no target, or it is lost, CONNECTION falls through to FAIL. From there
 * the missile goes to DISAPEAR, by way of DISAPEAR_BEFORE if the first target is still in the
 * race. Frame() runs beside the states and keeps the warning and the missile's age up to date.
 */
#include "game/patterns/missile/YxPatternMissile.h"

#include "engine/math/Random.h"
#include "engine/physics/Collider.h"
#include "engine/physics/RigidBody.h"
#include "game/context/YxGM.h"
#include "game/context/YxGameGlobals.h"
#include "game/core/motion/Speed.h"
#include "game/core/scene/Effects.h"
#include "game/patterns/ItemEvents.h"
#include "game/triggers/CarContacts.h"
#include "game/vehicle/YxVehicleBase.h"

namespace game
{
DESCRIBE(YxPatternMissile, m_SpeedPerHourdRunAfter, m_RisingSpeedUp, m_CurveTime, m_LifeTime,
         m_DelayExplosion, m_ArrayParticleExplosion, m_ArrayParticleFailed, m_ArrayParticleFly,
         m_ArrayParticleGuard, AniName)

static float SpeedOf(const YxVehicleBase& car)
{
    // At least 1 m/s, so that the missile still gets some forward speed when its target stands
    // still.
    return std::max(1.0f, car.m_Motion->m_fVelocityMag);
}

YxPatternMissile* YxPatternMissile::Launch(const Prefab& prefab, YxVehicleBase& user,
                                           YxItemBase& item, YxVehicleBase* target)
{
    constexpr glm::vec3 LaunchOffset(1, 1.5f, 1);    // beside the driver's head
    const engine::SceneObject& car = user.Object();
    auto* const missile = Create<YxPatternMissile>(
        prefab, car.Position() + car.DirectionToWorld(LaunchOffset), car.Rotation());
    if (missile)
        missile->InitProperties(item, target);
    return missile;
}

void YxPatternMissile::InitProperties(YxItemBase& item, YxVehicleBase* target)
{
    // Kept apart from the target in the pattern's info, which a reflection swaps with the user.
    // AimedCar() reads this one.
    m_TargetObject = target;
    SetInfo(item, item.FromVehicle(), target, {});
    if (IsLocal(target))
        ItemWarning.Send(FromVehicleSlotNumber(), false, DqItemType::MISSILE);
    if (target && YxGameGlobals::m_ScriptGM)
        YxGameGlobals::m_ScriptGM->PopupHelpMessageOnTeamMode(target->m_PlayerSlot);
}

void YxPatternMissile::Begin()
{
    // The states set velocities on the body without checking it, so a missile without one must not
    // enter them.
    if (m_Rigidbody)
        return Enter(FirstState());
    WarnMissing("collider");
    Leave();
}

void YxPatternMissile::Frame(float seconds)
{
    m_ElapsedTime += seconds;
    // Relies on the order of the enumerators in State: the sound is kept up only until the strike.
    if (CurrentState() <= State::ACTIVATE_BEFORE)
        KeepPlaying(TargetVehicle(), SOUND_FX::MISSILE_FLY_WARNING);
    if (const YxVehicleBase* const target = TargetVehicle())
        Blink(target->BodyPosition() - Object().Position());
}

// The nearer the missile, the faster the warning blinks.
void YxPatternMissile::Blink(const glm::vec3& toTarget) const
{
    constexpr float SlowBlinkSeconds = 0.4f;
    constexpr float FastBlinkSeconds = 0.08f;
    constexpr float SlowBlinkDistance = 40;    // metres
    // At 40 m this gives 0.4 s, and at 20 m it gives 0.08 + 0.32 * 0.5 = 0.24 s.
    ShowWarning(Object().DirectionToLocal(toTarget),
                engine::Lerp(FastBlinkSeconds, SlowBlinkSeconds,
                             engine::Length(toTarget) / SlowBlinkDistance));
}

// The target was chosen when the item was used. Touching the target only decides when the missile
// strikes.
void YxPatternMissile::OnTriggerStay(engine::Collider& other)
{
    const YxVehicleBase* const car = CarOf(other);
    // Contact counts only during the chase. This ignores touches during the climb, and because the
    // contact is reported again while it lasts, it also keeps a strike that has begun from being
    // restarted.
    if (car && car == TargetVehicle() && CurrentState() == State::CONNECTION)
        OnTouchTarget();
}

engine::Routine YxPatternMissile::THROW_STATE()
{
    constexpr float ClimbSpeed = 10;    // m/s
    if (m_Animation)
        m_Animation->Stop();
    if (!TargetVehicle())
    {
        // One push is enough here: 5 m/s up and 65 * 1.5 = 97.5 m/s forward by default. The loop
        // below is then skipped for lack of a target, and CONNECTION passes the missile on to
        // FAIL.
        Rise(m_RisingSpeedUp, m_CurrentSpeedPerSec * 1.5f);
        co_await engine::Seconds(m_RisingTime);
    }

    // Starts at the user's speed, or the user would leave the missile behind.
    const glm::vec3 start = FromVehicle() ? FromVehicle()->Velocity() : glm::vec3(0);
    float climb = 1;
    for (float time = 0; time <= m_RisingTime && TargetVehicle() && FromVehicle();)
    {
        // Time that stands still doesn't count towards the climb, which also avoids steering in a
        // frame without a step.
        if (StepTime() > 0)
        {
            Object().LookAt(TargetVehicle()->BodyPosition());
            // The fraction grows from 0 to 1 over the 0.5 s of the climb, so the upward speed
            // starts at 1 m/s and approaches 10 m/s near the end.
            climb = engine::Lerp(climb, ClimbSpeed, 2 * time);
            const glm::vec3 targetVelocity =
                Object().DirectionToWorld({0, climb, SpeedOf(*TargetVehicle())});
            Fly(engine::Lerp(start, targetVelocity, time / m_RisingTime));
            time += StepTime();
        }
        co_await engine::NextFrame();
    }
    PSParticleArray(m_ArrayParticleFly, true);
    Enter(State::CONNECTION);
}

engine::Routine YxPatternMissile::CONNECTION_STATE()
{
    // In metres. The missile slows down as it approaches its target, until it is this close.
    constexpr float MinDistance = 10;
    constexpr float ExtraSpeed = 25;    // m/s; added during the first quarter of the chase
    PlayIfLocal(FromVehicle(), SOUND_FX::MISSILE_FIRE);
    PlayPatternSound(TargetVehicle(), SOUND_FX::MISSILE_ON_FIRE, 10);
    if (AniName.empty())
        WarnMissing("AniName");
    else
        PlayClip(AniName[size_t(engine::Random::Shared().Range(0, int(AniName.size()) - 1))]);
    AlignWithUser();
    AddWarning();

    float chaseSpeed = TargetVehicle() ? TargetVehicle()->m_Motion->m_fVelocityMag : 0;
    float speedLerpFactor = 0.05f;
    float time = 0;
    // The target is looked up again after each wait, since the car may have gone in the meantime.
    // The loop then ends and the missile fails.
    while (const YxVehicleBase* const target = TargetVehicle())
    {
        const float step = engine::World::Get().Time().PhysicsStep();
        time += step;
        if (time > m_RunAfterTime)
            co_return Enter(State::ACTIVATE);

        const glm::vec3 aim = target->BodyPosition() + target->Object().UpDirection();
        const glm::vec3 toTarget = aim - Object().Position();
        const float distance = std::max(MinDistance, engine::Length(toTarget));
        // The fraction starts at 0.05 and grows by one per second, so the missile follows changes
        // in the target's speed loosely at first and more closely later.
        chaseSpeed = engine::Lerp(chaseSpeed, SpeedOf(*target), speedLerpFactor);
        speedLerpFactor += step;
        const float extraSpeed = time <= m_RunAfterTime / 4 ? ExtraSpeed : 0;
        Object().LookAt(aim);
        // With a chase of 2 s the last factor is 1, so the missile flies faster than its target by
        // as many m/s as there are metres between them, but by at least 10. For a target at 30 m/s
        // that is 20 m ahead, this gives 50 m/s once chaseSpeed has caught up, and 75 m/s during
        // the first half second.
        Fly(engine::Normalise(toTarget) *
            (chaseSpeed + extraSpeed + distance * (0.5f + 1 / m_RunAfterTime)));
        co_await engine::PhysicsStep();
    }
    Enter(State::FAIL);
}

engine::Routine YxPatternMissile::ACTIVATE_STATE()
{
    RemoveWarning();
    StopPatternSound(SOUND_FX::MISSILE_FLY_WARNING);
    StopPatternSound(SOUND_FX::MISSILE_ON_FIRE);
    // Stops the missile first, so that it stays in place while a strike without a victim waits for
    // m_DelayExplosion.
    Fly(glm::vec3(0));
    switch (Strike())
    {
    case HitState::HIT:
        PlayEffectsOrWarn(m_ArrayParticleExplosion, "m_ArrayParticleExplosion", TargetVehicle());
        RecordHitTime();
        ReportSuccess(DqItemType::MISSILE);
        break;
    case HitState::NO_TARGET:
        PlayEffectsOrWarn(m_ArrayParticleFailed, "m_ArrayParticleFailed", nullptr);
        co_await engine::Seconds(m_DelayExplosion);
        break;
    case HitState::GUARD:
        PlayEffectsOrWarn(m_ArrayParticleGuard, "m_ArrayParticleGuard", TargetVehicle());
        break;
    case HitState::REFLECT:
        SwapUserAndTarget();
        // Returns before Remove(), because the same missile flies on, now towards the car that had
        // fired it.
        co_return Enter(State::THROW);
    }
    Remove();
}

YxPatternMissile::HitState YxPatternMissile::Strike()
{
    Attack(YxVehicleEvent::Type::ITEM_MISSILE_HITTED);
    if (m_IsReflect)    // only once, or two reflecting cars would keep the missile flying forever
        return std::exchange(m_WasReflected, true) ? HitState::GUARD : HitState::REFLECT;
    // The order of the checks matters: a reflection wins over a shield, and a block counts as
    // GUARD even if the target couldn't have been hit.
    if (m_IsShield_Defence_Block)
        return HitState::GUARD;
    return HasVictim() ? HitState::HIT : HitState::NO_TARGET;
}

bool YxPatternMissile::HasVictim() const
{
    const YxVehicleBase* const target = TargetVehicle();
    return target && !target->m_Effects.m_bIsInvisible && !target->m_Progress->m_IsGoal;
}

engine::Routine YxPatternMissile::FAIL_STATE()
{
    RemoveWarning();
    engine::Random& random = engine::Random::Shared();
    const float sideways = random.Range(-1.0f, 1.0f);
    // Without a car to follow, the missile climbs steeply. Otherwise it bends up only slightly,
    // since DISAPEAR_BEFORE will turn it back towards the car.
    const float upward = AimedCar() ? random.Range(0.25f, 0.5f) : random.Range(1.0f, 1.5f);
    const glm::vec3 bend = Object().DirectionToWorld({sideways, upward, 0});

    // At least 0.1 s, so that an authored time of 0 still gives a short curve.
    for (float time = 0; time <= std::max(m_CurveTime, 0.1f);)
    {
        time += engine::World::Get().Time().PhysicsStep();
        TurnToward(bend, time);
        // The gain starts at 65 m/s by default and is capped at 450 km/h, which is 125 m/s. It is
        // added to the velocity the body already has, so the speed builds up from step to step.
        m_CurrentSpeedPerSec = engine::Clamp(m_CurrentSpeedPerSec + time * m_AccelationPerSec / 2,
                                             0.0f, KMHToMPS(m_SpeedPerHourdRunAfter));
        Fly(m_Rigidbody->Velocity() + m_CurrentDirection * m_CurrentSpeedPerSec);
        if (AimedCar() && engine::Distance(AimedCar()->BodyPosition(), Object().Position()) <
                              m_MinDistanceToCurveState)
            break;
        co_await engine::PhysicsStep();
    }
    Enter(AimedCar() ? State::DISAPEAR_BEFORE : State::DISAPEAR);
}

engine::Routine YxPatternMissile::DISAPEAR_BEFORE_STATE()
{
    NotifyIfSimulated(TargetVehicle(), YxVehicleEvent::Type::ITEM_ANI_APPROACH);
    for (float turnRate = 1; AimedCar();)
    {
        co_await engine::PhysicsStep();
        // The car is checked again because it may have left during the wait. m_ElapsedTime has
        // been running since the launch, so a m_LifeTime of 0 ends the pursuit after its first
        // step.
        if (!AimedCar() || m_ElapsedTime > m_LifeTime)
            break;
        const auto& bodyCollider = AimedCar()->m_Chassis->m_ColliderBody;
        const glm::vec3 aim =
            bodyCollider ? bodyCollider->Bounds().Centre() : AimedCar()->BodyPosition();
        // The turn rate grows by 25 per second, so the missile turns ever more sharply towards the
        // car instead of circling it.
        turnRate += StepTime() * 25;
        TurnToward(aim - Object().Position(), StepTime() * turnRate);
        m_CurrentSpeedPerSec += m_AccelationPerSec * StepTime();
        // Blending two directions shortens the vector: halfway between two at right angles its
        // length is about 0.71. Normalising keeps the speed independent of the turn.
        Fly(engine::Normalise(m_CurrentDirection) * m_CurrentSpeedPerSec);
    }
    Enter(State::DISAPEAR);
}

engine::Routine YxPatternMissile::DISAPEAR_STATE()
{
    PlayEffectsOrWarn(m_ArrayParticleFailed, "m_ArrayParticleFailed", nullptr);
    Remove();
    co_return;
}

const YxVehicleBase* YxPatternMissile::AimedCar() const
{
    return InRace(m_TargetObject);
}

void YxPatternMissile::AlignWithUser()
{
    if (const YxVehicleBase* const user = FromVehicle())
        Object().SetRotation(engine::LookRotation(user->Object().ForwardDirection(),
                                                  user->m_Ground->m_GroundedNormal));
    // Refreshed even without a user, because FAIL starts its curve from this direction.
    m_CurrentDirection = Object().ForwardDirection();
}

void YxPatternMissile::Fly(const glm::vec3& velocity)
{
    m_Rigidbody->SetVelocity(velocity);
}

void YxPatternMissile::Rise(float upward, float forward)
{
    Fly(Object().DirectionToWorld({0, upward, forward}));
}

void YxPatternMissile::TurnToward(const glm::vec3& direction, float fraction)
{
    m_CurrentDirection = engine::Lerp(m_CurrentDirection, engine::Normalise(direction), fraction);
    Object().SetRotation(engine::LookRotation(m_CurrentDirection));
}

void YxPatternMissile::PlayEffectsOrWarn(const Effects& effects, std::string_view name,
                                         const YxVehicleBase* on)
{
    if (effects.empty())
        WarnMissing(name);
    DetachAndPlay(effects, on);
}

void YxPatternMissile::Remove()
{
    DetachAndStop(m_ArrayParticleFly);
    Leave();
}
}    // namespace game
