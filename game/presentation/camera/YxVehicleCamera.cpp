/*
 * Moves the race camera and sets its field of view. After each physics step, StartUpdate calls
 * Follow, which updates zoom and bloom, takes a target pose from m_Finish or m_Chase and passes it
 * to MoveTo. LateFrame then applies the field of view for the drawn frame. Notifications from the
 * target car arrive in OnVehicleNoti and become states, shakes and effects over the view.
 * SetTargetVehicle must run before anything that calls Car(), which dereferences the handle
 * unchecked.
 */
#include "game/presentation/camera/YxVehicleCamera.h"

#include "engine/object/Template.h"
#include "game/assets/ResourceLoader.h"
#include "game/context/YxGM.h"
#include "game/context/YxGameGlobals.h"
#include "game/core/YxEventManager.h"
#include "game/core/logs/YxLog.h"
#include "game/presentation/camera/CameraEvents.h"
#include "game/presentation/camera/YxCameraEffect_SonFuriousSpeed.h"
#include "game/settings/YxInGameOption.h"
#include "game/vehicle/YxVehicleBase.h"
#include "game/vehicle/items/ItemValues.h"

namespace game
{
DESCRIBE(YxVehicleCamera, m_States, m_Chase, m_Zoom, m_Bloom, m_Shakes, m_Finish,
         m_LoadObjCameraEffect, m_VehicleCamera, m_IsUpdate, m_bFollow, m_bRaceAlmostOver,
         StartUpdate, KeepSideDashLocked)

static bool CheckForLocalCar()
{
    if (!YxGameGlobals::GetVehicleLOCAL())
        YxLog::Error(YxLog::E_Category::None, "Can not find vehicle script.");
    return YxGameGlobals::GetVehicleLOCAL();
}

static bool IsPlayerRacing()
{
    const YxGM* const master = YxGameGlobals::m_ScriptGM.Get();
    return master && master->IsGameState(GameState::ON_GAME);
}

// --- life ---

void YxVehicleCamera::OnCreate()
{
    YxGameGlobals::Use(this);
    CarPositionRequested.Subscribe(*this, &YxVehicleCamera::KeepCarAt);
    SetEnabled(false);    // until the start film flies to this camera
    m_Camera = Get<engine::Camera>();
    if (!m_Camera)
        m_Camera = Object().Add<engine::Camera>();
    Object().EnableInterpolation();
    if (engine::SceneObject* const effect = Instantiate(m_LoadObjCameraEffect, &Object()))
        m_YxCameraEffect = effect->Get<YxCameraEffect>();
    Start(&YxVehicleCamera::StartUpdate);
}

void YxVehicleCamera::OnDestroy()
{
    // Clears the global only if it still refers to this camera, so that another one registered
    // since then stays in use.
    if (&YxGameGlobals::Camera() == this)
        YxGameGlobals::Use(static_cast<RaceCamera*>(nullptr));
}

void YxVehicleCamera::SetTargetVehicle(YxVehicleBase& car)
{
    // Listens only when the car changes, or setting the same car twice would deliver each
    // notification twice. The resets below run in either case.
    if (m_TargetVehicle != &car)
        YxEventManager::Init().AddListenerVehicle(car.Object(), *this,
                                                  &YxVehicleCamera::OnVehicleNoti);
    m_TargetVehicle = car;
    m_Shakes.StopShake();
    m_States.StopVibration();
    m_CurrentUp = engine::Up;
    if (!car.m_Chassis->m_CameraTarget)
        YxLog::Error(YxLog::E_Category::None, "Assign camera target.");
    CheckForLocalCar();
    _Start_();
}

void YxVehicleCamera::_Start_()
{
    m_States.SetCameraOption(false);
    m_Tuning = Car().m_CarPartsInfo ? CameraTuning(*Car().m_CarPartsInfo) : CameraTuning();
    // The tuning must be set first, because the starting field of view comes from it.
    HoldCameraFOV(m_Tuning.m_normal_drive_camera_min_fov);
    SetCameraFarClipPlane(YxInGameOption::Get().m_CameraFarValue);
}

// --- for its topics ---

const engine::SceneObject& YxVehicleCamera::TargetObject() const
{
    const engine::SceneObject* const target = Car().m_Chassis->m_CameraTarget.Get();
    return target ? *target : Car().Object();
}

const std::vector<eBoostType>& YxVehicleCamera::Boosts() const
{
    return Car().m_Boosts->m_boost_type_list;
}

bool YxVehicleCamera::HasBoost(eBoostType boost) const
{
    // Unlike Boosts, this may be called without a target car and then returns false.
    return m_TargetVehicle && m_TargetVehicle->m_Boosts.HasBoostType(boost);
}

bool YxVehicleCamera::IsCarried() const
{
    return m_States.IsContainsVehicleState(eVehicleState::DRAGON) ||
           m_States.IsContainsVehicleState(eVehicleState::SON_CLOUD) ||
           m_States.IsContainsVehicleState(eVehicleState::LUBU_RUSH);
}

// --- movement ---

engine::Routine YxVehicleCamera::StartUpdate()
{
    for (;;)
    {
        co_await engine::PhysicsStep();
        if (m_TargetVehicle)
            Follow(engine::World::Get().Time().PhysicsStep());
    }
}

void YxVehicleCamera::Follow(float seconds)
{
    // Do this in the same physics step as the car's teleport, so that the car and the camera are
    // interpolated alike.
    if (m_IsAwayFromCar)
        PutBehindCar();
    const YxGM* const master = YxGameGlobals::m_ScriptGM.Get();
    // Once the race runs, the ready state no longer holds the field of view, even if nobody has
    // cleared it.
    const bool isReady = is_ready_state && !IsPlayerRacing();
    const bool keepsFieldOfView =
        isReady || m_bRaceAlmostOver || m_States.IsContainsVehicleState(eVehicleState::COLLISION);
    m_Zoom.BeginStep(seconds);
    if (master && master->IsOnGame() && !keepsFieldOfView)
    {
        m_Zoom.SetCameraFov(seconds);
        // Comes after the zoom's update, since the bloom follows the zoom's boost tier.
        m_Bloom.Follow(m_Zoom.GetBoostTier(), seconds);
    }
    if (master && m_Finish.IsEnabled())
        m_Finish.FadeNearbyKarts();
    const bool isCircling = m_Finish.ShouldCircle();
    // Circling goes ahead whatever these switches say; they stop only the chase. CheckForLocalCar
    // stands last, so it logs its error only if the chase would otherwise run.
    if (!isCircling && (!m_IsUpdate || m_bFollow || m_bRaceAlmostOver || !CheckForLocalCar()))
        return;
    // A change in either direction starts a full blend, because MoveTo otherwise goes straight to
    // the target pose.
    if (std::exchange(m_IsCircling, isCircling) != isCircling)
        m_RemainingBlendFraction = 1;
    MoveTo(isCircling ? m_Finish.Circle(Pose(), seconds) : m_Chase.Follow(Pose(), seconds),
           seconds);
}

// Blends into the new pose when the camera changes between chasing and circling.
void YxVehicleCamera::MoveTo(const CameraPose& targetPose, float seconds)
{
    constexpr float BlendSeconds = 1.5f;
    const auto remainingFraction = [this]
    { return glm::smoothstep(0.0f, 1.0f, m_RemainingBlendFraction); };
    const float before = remainingFraction();
    m_RemainingBlendFraction =
        engine::MoveTowards(m_RemainingBlendFraction, 0.0f, seconds / BlendSeconds);
    // The share of the remaining way to cover in this step. If m_RemainingBlendFraction falls from
    // 0.5 to 0.25, its smoothed value falls from 0.5 to about 0.156, so the camera covers 1 -
    // 0.156 / 0.5, or about 0.69, of what is left. Working from the current pose lets the target
    // keep moving during the blend. With no blend left, the fraction is 1, which also avoids
    // dividing by zero.
    const float fraction = before > 0 ? 1 - remainingFraction() / before : 1;
    Object().SetPose(engine::Lerp(Object().Position(), targetPose.position, fraction),
                     engine::Slerp(Object().Rotation(), targetPose.rotation, fraction));
}

void YxVehicleCamera::PutBehindCar()
{
    m_IsAwayFromCar = false;
    if (!m_TargetVehicle)
        return;
    // An infinite step ends a running blend at once: the remaining fraction becomes 0, so MoveTo
    // covers the whole way.
    MoveTo(m_Chase.Follow(Pose(), engine::Infinity), engine::Infinity);
    // Without this, drawing would sweep the camera across the view from its old position.
    Object().SkipInterpolation();
}

void YxVehicleCamera::LateFrame(float seconds)
{
    // Frames can be drawn without a physics step in between, so Follow may not have brought the
    // camera back yet.
    if (m_IsAwayFromCar)
        PutBehindCar();
    if (m_TargetVehicle)
        ApplyFieldOfView();
}

// Puts the camera behind the car if the car is slow. At speed, this would make the view jump.
void YxVehicleCamera::ResetCamera()
{
    constexpr float MinDrivingSpeed = 5;    // m/s
    if (!m_TargetVehicle)
        return;
    // The speed of the last physics step, because a reset stops the car before it calls this.
    const bool isDriving = m_TargetVehicle->m_Motion->m_fVelocityMag >= MinDrivingSpeed;
    // At 4 m/s the camera jumps behind the car; from 5 m/s it stays where it is, and only the zoom
    // is reset.
    if (!isDriving)
        PutBehindCar();
    m_Zoom.Reset(isDriving);
    ApplyFieldOfView();
}

void YxVehicleCamera::MoveToCamera(const glm::vec3& position)
{
    Object().SetPosition(position);
    Object().SkipInterpolation();
    // The new position is temporary: the next Follow or LateFrame calls PutBehindCar, even if
    // SetFollowing has switched the chase off.
    m_IsAwayFromCar = true;
}

void YxVehicleCamera::RotationToCamera(const glm::vec3& position, const glm::vec3& up)
{
    // Kept because SetCameraPosWhenRaceOver uses the same up direction later.
    m_CurrentUp = up;
    Object().LookAt(position, up);
}

void YxVehicleCamera::SetCameraPosWhenRaceOver(const glm::vec3& position)
{
    if (!m_TargetVehicle)
        return;
    Object().SetPosition(position + TargetObject().UpDirection() * 5.0f);
    // Shake and vibration shift the point looked at, not the camera's position.
    Object().LookAt(TargetObject().Position() + m_Shakes.m_TargetAddPosition +
                        m_States.m_vVibrationAddPosition,
                    m_CurrentUp);
    Object().SkipInterpolation();
}

// --- field of view ---

void YxVehicleCamera::ApplyFieldOfView()
{
    // The zoom changes in physics steps, so the drawn value depends on how far this frame lies
    // between two of them.
    const float degrees = m_Zoom.DrawnFieldOfView(engine::World::Get().Time().StepFraction());
    m_Camera->SetFieldOfView(degrees);
    if (m_VehicleCamera)
        m_VehicleCamera->SetFieldOfView(degrees);
}

void YxVehicleCamera::HoldCameraFOV(float degrees)
{
    m_Zoom.HoldCameraFOV(degrees);
    ApplyFieldOfView();
}

engine::Camera* YxVehicleCamera::VehicleCamera() const
{
    return (m_VehicleCamera ? m_VehicleCamera : m_Camera).Get();
}

glm::vec3 YxVehicleCamera::WorldToScreenPoint(const glm::vec3& point) const
{
    return m_Camera->WorldToScreen(point);
}

// --- switches ---

void YxVehicleCamera::SetCameraOnOff(bool visible, const glm::vec3& position)
{
    // A zero position means that the camera stays where it is.
    if (position != glm::vec3(0))
        Object().SetPosition(position);
    m_Camera->SetEnabled(visible);
}

void YxVehicleCamera::SetCameraFarClipPlane(float metres)
{
    m_Camera->SetRange(m_Camera->Near(), metres);
}

void YxVehicleCamera::LockSideDash(float seconds)
{
    // A new lock replaces the old one: 2 s, followed one second later by 3 s, ends 4 s after the
    // first call. Without the stop, the first routine would unlock after 2 s.
    UnlockSideDash();
    Start(&YxVehicleCamera::KeepSideDashLocked, seconds);
}

engine::Routine YxVehicleCamera::KeepSideDashLocked(float seconds)
{
    m_LockSideDash = true;
    co_await engine::Seconds(seconds);
    m_LockSideDash = false;
}

void YxVehicleCamera::UnlockSideDash()
{
    Stop(&YxVehicleCamera::KeepSideDashLocked);
    m_LockSideDash = false;
}

void YxVehicleCamera::SettingWindEffectForCurrentSpeed(int level)
{
    if (m_YxCameraEffect)
        m_YxCameraEffect->SettingWindEffectForCurrentSpeed(level);
}

void YxVehicleCamera::ShowBoost3Effect(bool shown)
{
    if (m_YxCameraEffect)
        m_YxCameraEffect->ShowBoost3Effect(shown);
}

void YxVehicleCamera::AddFuriousSpeedEffect(const std::string& path, float accelPerRank)
{
    engine::SceneObject& holder = m_YxCameraEffect ? m_YxCameraEffect->Object() : Object();
    if (auto* effect = ResourceLoader::Instantiate<YxCameraEffect_SonFuriousSpeed>(path, &holder))
        effect->Init(accelPerRank);
}

// --- events of the car ---

void YxVehicleCamera::OnVehicleNoti(const YxVehicleNotify& notification)
{
    // After a change of target, the comparison drops notifications from the earlier car. A
    // disabled camera ignores them all.
    if (IsEnabled() && m_TargetVehicle && notification.m_VehicleObject == &Car().Object())
        ProcessVehicleEvent(notification);
}

void YxVehicleCamera::ProcessVehicleEvent(const YxVehicleNotify& notification)
{
    switch (notification.m_Type)
    {
    case YxVehicleEvent::Type::JUMP:
    case YxVehicleEvent::Type::FLY_ON:
        // Rising and falling exclude each other here, so one is released when the other is set.
        // Landing, at FLY_OFF, releases both.
        SetVehicleState(eVehicleState::JUMP_ASCEND);
        ReleaseVehicleState(eVehicleState::JUMP_DESCENT);
        break;
    case YxVehicleEvent::Type::FLY_OFF:
        ReleaseVehicleState(eVehicleState::JUMP_ASCEND);
        ReleaseVehicleState(eVehicleState::JUMP_DESCENT);
        break;
    case YxVehicleEvent::Type::ENDGAME:    // also sent for each rival who finishes
        // End destroys the effects for good, so it must wait until the player's own race is over.
        if (m_YxCameraEffect && !IsPlayerRacing())
            m_YxCameraEffect->End();
        break;
    case YxVehicleEvent::Type::ITEM_HAMMER_CAMERA_CRASH:
        m_Shakes.ShakeAfter(
            0.25f, 5,
            RandomShift(HitValues::m_CamShakeMinDirUpgrade, HitValues::m_CamShakeMaxDirUpgrade));
        if (m_YxCameraEffect)
            m_YxCameraEffect->StartHammerCrash();
        break;
    case YxVehicleEvent::Type::ITEM_PAINT_PAINT:
    case YxVehicleEvent::Type::ITEM_PAINT_PAINT_UPGRADE:
        if (m_YxCameraEffect)
            m_YxCameraEffect->ShowInk(notification.m_Type !=
                                      YxVehicleEvent::Type::ITEM_PAINT_PAINT);
        break;
    case YxVehicleEvent::Type::ITEM_PAINT_CAMERA_PAINT_END:
        if (m_YxCameraEffect)
            m_YxCameraEffect->WipeInk();
        break;
    default:
        break;
    }
}
}    // namespace game
