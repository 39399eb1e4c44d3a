/*
 * Brings a car back to the road and shows this by blinking. ForceReset decides whether a reset is
 * allowed, Restart clears what an earlier one left running, and CoroutineReset freezes, moves and
 * releases the car. Remote cars only blink, while a time bomb stops the car, blinks and then moves
 * it. The blinking routines hide the car for short spells, so whoever stops one must refresh the
 * visibility afterwards.
 */
#include "game/vehicle/course/Respawn.h"

#include "engine/physics/RigidBody.h"
#include "game/context/YxGM.h"
#include "game/context/YxGameGlobals.h"
#include "game/track/YxTrackSystem.h"
#include "game/vehicle/YxVehicleBase.h"
#include "game/vehicle/items/ItemPattern.h"

namespace game
{
DESCRIBE(Respawn, m_ResetBlinkTime, ForceReset, CoroutineReset, CoroutineHideShowVehicle,
         RemoteReset, TimeBombReset, Blink)

void Respawn::ForceReset()
{
    const bool cannotReset = m_Car.m_Progress->m_IsGoal || m_Car.m_Stops->m_OnStopState ||
                             m_Car.m_Progress->m_OnJumpTarget;
    if (!cannotReset || m_Car.m_Effects.is_item_hit)
        Restart();
}

void Respawn::Restart()
{
    // Ends the pass-through time of an earlier reset, as the new reset starts its own after the
    // freeze.
    m_Car.m_PassThrough.StopIgnoreCollision(m_Car);
    if (m_Car.IsRoutineRunning("CoroutineHideShowVehicle"))
        CancelResetFlicker();
    m_Car.Restart(&Respawn::CoroutineReset, false);
}

engine::Routine Respawn::CoroutineReset(bool inReverse)
{
    constexpr float FreezeSeconds = 0.25f;
    const bool isLocal = m_Car.IsVehicleLocal();
    // m_IsFrozen is still true if a restart cut off an earlier reset during its freeze. That reset
    // has already switched physics off, so the new run must go on even if the car counts as
    // stopped.
    if (m_Car.m_Stops->m_OnStopState && !m_IsFrozen && !m_Car.m_Effects.is_item_hit)
        co_return;
    m_Car.Halt();
    m_Car.m_Stops.EnablePhysics(false);
    m_IsFrozen = true;
    m_Car.CancelAllDriveReset();
    m_Car.m_Boosts.ReMoveAllBoostType();
    if (isLocal)
        YxGameGlobals::Hud().SetActive3rdBoostEffect(false);
    m_Car.Notify(YxVehicleEvent::Type::ANI_FORCE_DRIVE);
    engine::Hold silentEngine;
    if (isLocal)
    {
        YxGameGlobals::Sound().PlaySoundFx(SOUND_FX::RESET);
        silentEngine = YxGameGlobals::Sound().PauseEngineSound();
        YxGameGlobals::Camera().SetFollowing(false);
    }
    co_await engine::Seconds(FreezeSeconds);

    PlaceOnRoad();
    m_IsFrozen = false;
    const YxGM* const master = YxGameGlobals::m_ScriptGM.Get();
    const bool isRaceOver = master && master->GetGameState() >= GameState::ENDING;
    // After the finish or the end of the race, the car stays on its reset point with physics off
    // and does not blink.
    if (m_Car.m_Progress->m_IsGoal || isRaceOver)
        co_return;
    m_Car.m_Stops.EnablePhysics(true);
    // Dropping the hold here lets the engine sound return before the blinking, not after it.
    silentEngine = {};
    m_Car.m_PassThrough.StartIgnoreCollision(m_Car, m_ResetBlinkTime);
    const engine::RoutineHandle blinking = m_Car.Start(&Respawn::CoroutineHideShowVehicle);
    co_await blinking;
}

void Respawn::PlaceOnRoad()
{
    const engine::SceneObject& car = m_Car.Object();
    YxTrackSystem* const track = YxGameGlobals::m_ScriptTrackM.Get();
    // Without a track the car is reset where it stands, keeping its rotation.
    const ResetPoint resetPoint =
        track ? track->GetCurrentResetPoint(car) : ResetPoint{car.Position(), car.Rotation()};
    // The car is placed 5 cm above the reset point so that it settles onto the road instead of
    // starting inside it.
    m_Car.Teleport(resetPoint.position + engine::Up * 0.05f, resetPoint.rotation);
    m_Car.Halt();
}

engine::Routine Respawn::CoroutineHideShowVehicle()
{
    constexpr float BlinkInterval = 0.2f;
    // The time is checked only after the car is shown again. With 2 s, the checks come at about
    // 0.2, 0.6, 1.0, 1.4, 1.8 and 2.2 s, so the routine ends at 2.2 s with the car visible.
    const float end = YxGameGlobals::GetRealTime() + m_ResetBlinkTime;
    while (true)
    {
        Hide();
        co_await engine::Seconds(BlinkInterval);
        // A dragon rush hides the car, and shows it again when the rush ends.
        if (m_Car.m_Effects.m_OnItemEffectDragonRush)
            co_return;
        ItemPattern::RefreshVisibility(m_Car);
        if (YxGameGlobals::GetRealTime() > end)
            co_return;
        co_await engine::Seconds(BlinkInterval);
    }
}

void Respawn::Hide()
{
    m_Car.Looks().HideAvatar();
    m_Car.Looks().HideVehicle();
}

void Respawn::PlayVehicleHideShow()
{
    m_Car.m_PassThrough.StartIgnoreCollision(m_Car, m_ResetBlinkTime);
    m_Car.Restart(&Respawn::CoroutineHideShowVehicle);
}

void Respawn::CancelResetFlicker()
{
    // The routine may be stopped while the car is hidden, so the visibility has to be refreshed
    // right after.
    m_Car.Stop(&Respawn::CoroutineHideShowVehicle);
    ItemPattern::RefreshVisibility(m_Car);
}

void Respawn::ResetVehicle()
{
    m_Car.m_Chassis.RestartWheelChange();
    m_Car.m_Drive.SetAccel(false);
    m_Car.m_SlowDowns.Reset();
    m_Car.m_Boosts.DelBoosterAll();
    m_Car.EndFlight();
    m_Car.m_MomentBooster.Stop_CoroutineDriftOutDelayFly();
    m_Car.Stop(&Grip::Start_ForceAccelThanDriftEnd);
    m_Car.m_Ground.Reset();
    m_Car.m_Stops.Reset();
    m_Car.m_Drift.EndSilently();
    m_Car.m_Motion.StopImpulseRotation();

    using Type = YxVehicleEvent::Type;
    // These events are sent whether or not the matching state was on, so listeners must accept an
    // OFF without an earlier ON.
    for (const Type type :
         {Type::ACCEL_OFF, Type::BOOST_OFF, Type::BOOST_EXCELLENT_OFF, Type::SLOWDOWN_OFF,
          Type::AUTODRIVE_OFF, Type::BACKDRIVE_OFF, Type::DRIFT_OFF, Type::FLY_OFF})
        m_Car.Notify(type);
    m_Car.Looks().ResetEffect();
    if (m_Car.IsVehicleLocal())
    {
        YxGameGlobals::Camera().ResetCamera();
        YxGameGlobals::Camera().ReleaseVehicleState(eVehicleState::END);
    }
}

// --- a car simulated on another device ---

void Respawn::StartRemoteReset()
{
    m_Car.Restart(&Respawn::RemoteReset);
}

void Respawn::EndRemoteReset()
{
    m_Car.Stop(&Respawn::RemoteReset);
    ItemPattern::RefreshVisibility(m_Car);
}

engine::Routine Respawn::RemoteReset()
{
    // The hold belongs to this routine, so the car passes through others for as long as it blinks.
    const engine::Hold hold = m_Car.m_PassThrough.IgnoreAllCars();
    co_await Blink(m_ResetBlinkTime);
}

// --- a time bomb ---

void Respawn::StartTimeBombReset(float delay)
{
    m_Car.Restart(&Respawn::TimeBombReset, delay);
}

engine::Routine Respawn::TimeBombReset(float delay)
{
    m_Car.Halt();
    if (m_Car.IsVehicleLocal())
        YxGameGlobals::Sound().PlaySoundFx(SOUND_FX::RESET);
    m_Car.CancelAllDriveReset();
    // This stop has no time limit. The car stays stopped until CancelStop at the end of this
    // routine, after it has been moved.
    m_Car.Start(&Stops::CommandStop, engine::Infinity);
    co_await engine::NextFrame();
    m_Car.m_Chassis.ActiveSideBreak(true);
    co_await Blink(delay);
    PlaceOnRoad();
    m_Car.m_Chassis.ActiveSideBreak(false);
    m_Car.m_Stops.CancelStop();
}

engine::Routine Respawn::Blink(float seconds)
{
    constexpr float HiddenSeconds = 0.2f;
    constexpr float ShownSeconds = 0.3f;
    const float end = YxGameGlobals::GetRealTime() + seconds;
    while (YxGameGlobals::GetRealTime() <= end)
    {
        Hide();
        co_await engine::Seconds(HiddenSeconds);
        ItemPattern::RefreshVisibility(m_Car);
        // The last shown spell is skipped once time is up. With 1.1 s, the car hides at 0, 0.5 and
        // 1.0 s, and the routine ends at about 1.2 s as soon as the car is visible.
        if (YxGameGlobals::GetRealTime() <= end)
            co_await engine::Seconds(ShownSeconds);
    }
}
}    // namespace game
