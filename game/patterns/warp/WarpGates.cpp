/*
 * Takes a gate through its states and moves cars from the entrance to the exit. After Begin(), the
 * state routines wait in turn for the closed time, the open time and the closing clip, and the
 * last one removes the gate. The two gates hold no reference to each other: the entrance knows
 * only a distance along the road, which MoveToExit() measures from the car. What they share is the
 * car's m_OnWarp flag, set by the entrance and cleared by the exit.
 */
#include "game/patterns/warp/WarpGates.h"

#include "game/context/YxGameGlobals.h"
#include "game/core/logs/YxLog.h"
#include "game/core/motion/Speed.h"
#include "game/core/scene/Effects.h"
#include "game/track/YxTrackSystem.h"
#include "game/triggers/CarContacts.h"
#include "game/triggers/HbTargetVolume.h"
#include "game/vehicle/YxVehicleBase.h"

namespace game
{
DESCRIBE(WarpGate, m_PrefabSpawnEffect, m_SpawnEffectOffset, m_AnimSpawn, m_AnimIdle, m_AnimDispear)
DESCRIBE(YxPatternWarpGateIn, m_ArrayParticleOneShot, m_ArrayParticle, m_ArrayRenderer,
         m_CameraEffectVolume, m_ExitUpOffset)
DESCRIBE(HbPatternWarpGateOut, m_ArrayEffects)

void WarpGate::Begin()
{
    // The state routines play these three clips, so a gate that lacks one of them leaves before it
    // enters its first state.
    if (!NeedsClip(m_AnimSpawn) || !NeedsClip(m_AnimIdle) || !NeedsClip(m_AnimDispear))
        return Leave();
    Enter(State::ACTIVATE_BEFORE);
}

engine::Routine WarpGate::ACTIVATE_BEFORE_STATE()
{
    const glm::vec3 position = Object().Position() + Object().UpDirection() * m_SpawnEffectOffset;
    if (engine::SceneObject* const effect =
            PlayEffectOnce(m_PrefabSpawnEffect, position, Object().Rotation()))
        effect->SetParent(&Object());    // so that it is destroyed with the gate
    co_await RaceSeconds(Info().m_ActiveTimes);
    Enter(State::ACTIVATE);
}

// The state is already ACTIVATE while the opening clip plays, so the entrance can warp a car
// before the gate is fully open. The open time is counted from the end of that clip.
engine::Routine WarpGate::ACTIVATE_STATE()
{
    co_await engine::Seconds(PlayClip(m_AnimSpawn, engine::ClipPlayer::StandardFade));
    PlayClip(m_AnimIdle, engine::ClipPlayer::StandardFade);
    co_await RaceSeconds(Info().m_ActiveDuration);
    Enter(State::DISAPEAR);
}

engine::Routine WarpGate::DISAPEAR_STATE()
{
    co_await engine::Seconds(PlayClip(m_AnimDispear, engine::ClipPlayer::StandardFade));
    Leave();
}

// --- the entrance ---

YxPatternWarpGateIn* YxPatternWarpGateIn::Spawn(const Prefab& prefab, YxVehicleBase* user,
                                                const GatePose& pose, float metresToExit,
                                                float lifeTime)
{
    auto* const gate = Create<YxPatternWarpGateIn>(prefab, pose.position, pose.rotation);
    if (!gate)
        return nullptr;
    gate->SetFromVehicle(user);
    // With a `lifeTime` of 4, the opening clip starts after 4 race seconds, and the gate begins to
    // close 4 race seconds after that clip ends.
    gate->Info().m_ActiveTimes = gate->Info().m_ActiveDuration = lifeTime;
    gate->m_DistanceToExit = metresToExit;
    return gate;
}

void YxPatternWarpGateIn::Begin()
{
    if (m_CameraEffectVolume)    // capturing `this` is safe, as the volume is part of the gate
        m_CameraEffectVolume->m_TriggerEnter = [this](engine::Collider& other)
        { TriggerDelegate(other); };
    PlayIfLocal(FromVehicle(), SOUND_FX::WARP_OPEN);
    WarpGate::Begin();
}

engine::Routine YxPatternWarpGateIn::DISAPEAR_STATE()
{
    PSParticleArray(m_ArrayParticle, true);
    for (const auto& renderer : m_ArrayRenderer)
        if (renderer)
            renderer->SetEnabled(false);
    co_await WarpGate::DISAPEAR_STATE();
}

void YxPatternWarpGateIn::TriggerDelegate(const engine::Collider& other) const
{
    YxVehicleBase* const car = SimulatedCarOf(other);
    if (IsLocal(car) && CurrentState() == State::ACTIVATE)
        car->Notify(m_Upgrade ? YxVehicleEvent::Type::ITEM_WARP_CAMERA_EFFECT_UPGRADE
                              : YxVehicleEvent::Type::ITEM_WARP_CAMERA_EFFECT);
}

void YxPatternWarpGateIn::OnTriggerEnter(engine::Collider& other)
{
    // The particles play for a car simulated elsewhere too, and in whatever state the gate is.
    // Only the warp below needs a simulated car and an open gate.
    if (CarOf(other))
        PSOneshotParticleArray(m_ArrayParticleOneShot);
    if (YxVehicleBase* const car = SimulatedCarOf(other); car && CurrentState() == State::ACTIVATE)
        Run(Warp(car));
}

engine::Routine YxPatternWarpGateIn::Warp(engine::Handle<YxVehicleBase> car)
{
    if (!MoveToExit(*car))
        co_return;
    car->SendWarp();
    PlayIfLocal(car.Get(), SOUND_FX::WARP_PASS);
    co_await engine::Seconds(0.5f);
    // The car may be gone after the wait, so it is held by a handle and goes through InRace()
    // again before it is notified.
    NotifyIfSimulated(InRace(car), YxVehicleEvent::Type::ITEM_ANI_RESULT_SUCCESS1);
}

bool YxPatternWarpGateIn::MoveToExit(YxVehicleBase& car) const
{
    YxTrackSystem* const track = YxGameGlobals::m_ScriptTrackM.Get();
    if (!track)
    {
        YxLog::Err("HbPatternWarpGateIn TargetVehicle or YxGameGlobals.m_ScriptTrackM Null");
        return false;
    }
    // The distance is counted from where the car is now, not from the gate, so a car that touches
    // the trigger 2 metres early also comes out 2 metres early.
    const RoadPoint exit = track->GetForwardPosition(car.Object(), m_DistanceToExit);
    if (!exit.isOnSurface)
        return false;

    // Changes to the car start here, after both checks, so a failed warp leaves it as it was. The
    // flag stays set until the car leaves the exit's trigger.
    car.m_Effects.m_OnWarp = true;
    car.Restart(&Progress::CoroutineOnWarp);
    // Limits the speed at the exit to the car's default maximum. With a maximum of 200 km/h, a car
    // boosted to 250 comes out at 200, and one doing 120 keeps its 120.
    const float speed =
        std::min(car.m_Drive->m_CurrentSpeedPerHour, car.m_Drive->m_MaxSpeedPerHourDefault);
    const glm::quat rotation = engine::LookRotation(exit.forward, exit.normal);
    // The offset follows the rotated up axis, so on a banked road the car is lifted away from the
    // surface, not straight up. The velocity is set after this, because it uses the car's new
    // forward direction.
    car.Teleport(exit.position + rotation * engine::Up * m_ExitUpOffset, rotation);
    // A rush keeps its own speed.
    car.SetVelocity(car.Object().ForwardDirection() *
                    (car.IsInRush() ? engine::Length(car.Velocity()) : KMHToMPS(speed)));
    return true;
}

// --- the exit ---

HbPatternWarpGateOut* HbPatternWarpGateOut::Spawn(const Prefab& prefab, const GatePose& pose,
                                                  float lifeTime)
{
    auto* const gate = Create<HbPatternWarpGateOut>(prefab, pose.position, pose.rotation);
    if (gate)
        gate->Info().m_ActiveDuration = lifeTime;
    return gate;
}

void HbPatternWarpGateOut::OnTriggerEnter(engine::Collider& other)
{
    if (CarOf(other))
        PSOneshotParticleArray(m_ArrayEffects);
}

void HbPatternWarpGateOut::OnTriggerExit(engine::Collider& other)
{
    if (YxVehicleBase* const car = CarOf(other))
        car->m_Effects.m_OnWarp = false;
}
}    // namespace game
