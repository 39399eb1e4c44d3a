#include "game/vehicle/YxVehicleBase.h"

#include "engine/object/World.h"
#include "engine/physics/Contact.h"
#include "engine/physics/Physics.h"
#include "engine/physics/RigidBody.h"
#include "game/context/RaceLayers.h"
#include "game/context/YxGameGlobals.h"
#include "game/core/YxEventManager.h"
#include "game/core/logs/YxLog.h"
#include "game/settings/YxOptions.h"
#include "game/track/YxTrackSystem.h"

namespace game
{
DESCRIBE(YxVehicleBase, m_Chassis, m_Motion, m_Ground, m_Road, m_Drive, m_Grip, m_SlipForce,
         m_Performance, m_Drift, m_DriftSwing, m_DriftGauge, m_MomentBooster, m_GaugeBooster,
         m_Boosts, m_SlowDowns, m_SlipStream, m_AutoDrive, m_Progress, m_Collisions, m_Respawn,
         m_HeldItems)

namespace
{
VehicleLooks s_NoLooks;
}

// --- life ---

void YxVehicleBase::OnCreate()
{
    if (!m_Looks)
        Use(static_cast<VehicleLooks*>(nullptr));
    engine::RigidBody* body = Get<engine::RigidBody>();
    m_Chassis.m_RigidBody = body ? body : &Object().Add<engine::RigidBody>();
    m_Ground.m_GroundedNormal = Object().UpDirection();
    YxEventManager::Init().AddListenerVehicle(Object(), *this, &YxVehicleBase::OnVehicleNoti);
    engine::Physics& physics = engine::Physics::Get();
    physics.SetLayersMeet(m_LayerVehicle, m_LayerVehicleGhost, false);
    physics.SetLayersMeet(m_LayerWheel, m_LayerVehicleGhost, false);
    // Only the wheels carry the car.
    physics.SetLayersMeet(m_LayerVehicle, m_LayerRoad, false);
    physics.SetLayersMeet(m_LayerVehicle, m_LayerRoadSide, false);
    m_Chassis.SetupStructure();
}

void YxVehicleBase::OnStart()
{
    engine::RigidBody& body = m_Chassis.Body();
    body.useGravity = true;
    body.keepsLevel = true;
    body.inertia = m_Chassis.m_InertiaTensor;
    m_DriftSwing.m_fTimeToTargetAngle = engine::World::Get().Time().PhysicsStep() / 0.13f;
    m_DriftGauge.m_DriftGaugeFullDistance += m_DriftGauge.m_DriftGaugeExDistance;
    if (IsVehicleLocal())
        YxEventManager::Init().Broadcast("OnResizeDriftGauge", m_DriftGauge.m_DriftGaugeExDistance);
    m_DriftSwing.m_BodyGraphicDefaultAngle = m_IsBike ? 40 : 30;
    m_Chassis.SetupWheels();

    if (YxTrackSystem* track = YxGameGlobals::m_ScriptTrackM.Get())
        track->AddMovingTarget(Object());
    m_Motion.m_PrevVelocity = body.Velocity();
    m_Performance.SetPerformance();
    m_Chassis.ActiveSideBreak(true);
    m_Chassis.RestoreBody();
    m_Chassis.m_vVelocityDirectObj = engine::SceneObject::Create("VelocityDirectObj", &Object());
    if (IsVehicleLocal())
    {
        YxGameGlobals::Camera().SetTargetVehicle(*this);
        m_Respawn.ResetVehicle();
        Start(&Collisions::OnCollisionCount);
        Start(&Progress::CoroutinedCheckReverce);
    }
    Start(&Progress::CoroutinedCheckFly);
    DropToGround();
    if (m_Chassis.m_MainRoot)
        m_Chassis.m_MainRoot->SetLocalPosition(m_Chassis.m_LocalPosMainRoot);
}

// Grid points may hang above the road.
void YxVehicleBase::DropToGround()
{
    const glm::vec3 up = Object().UpDirection();
    const engine::RaycastHit ground = engine::Physics::Get().Raycast(
        BodyPosition() + up * 0.25f, -up, 30, engine::Physics::AllButIgnored, &m_Chassis.Body());
    if (ground)
        Object().SetPosition(ground.point);
}

void YxVehicleBase::OnDestroy()
{
    if (YxTrackSystem* track = YxGameGlobals::m_ScriptTrackM.Get())
        track->RemoveMovingTarget(Object());
}

void YxVehicleBase::Use(VehicleLooks* looks)
{
    m_Looks = looks ? looks : &s_NoLooks;
}

// --- who it is ---

bool YxVehicleBase::IsVehicleLocal() const
{
    return YxGameGlobals::GetVehicleLOCAL() == this;
}

bool YxVehicleBase::IsMulti_Remote() const
{
    return YxGameGlobals::OnMultiPlay() && m_PlayerType != DqPlayerType::LOCAL &&
           m_PlayerType != DqPlayerType::AI;
}

void YxVehicleBase::SetIsUserPlayer()
{
    if (m_PlayerType == DqPlayerType::DISPLAY || m_PlayerType == DqPlayerType::END)
        return;
    m_IsUserPlayer = m_PlayerType == DqPlayerType::LOCAL || m_PlayerType == DqPlayerType::REMOTE;
    m_IsLocalUserPlayer = m_PlayerType == DqPlayerType::LOCAL;
}

bool YxVehicleBase::IsSteerHelpWanted() const
{
    return YxOptions::Get().ControlTypeOption == ControlType::Simple;
}
bool YxVehicleBase::IsMomentBoosterManual() const
{
    return YxOptions::Get().BoosterTypeOption == BoosterType::Manual;
}

// --- movement ---

glm::vec3 YxVehicleBase::Velocity() const
{
    return m_Chassis.Body().Velocity();
}

void YxVehicleBase::SetVelocity(const glm::vec3& velocity)
{
    m_Chassis.Body().SetVelocity(velocity);
}

void YxVehicleBase::Push(const glm::vec3& acceleration)
{
    m_Chassis.Body().AddImpulse(acceleration * m_Chassis.m_RigidBodyMass * m_Motion.m_FixedDelta);
}

void YxVehicleBase::Halt()
{
    ReleaseButtons();
    SetVelocity(glm::vec3(0));
    m_Chassis.Body().SetAngularVelocity(glm::vec3(0));
}

std::optional<OBB> YxVehicleBase::GetOBB() const
{
    if (!m_Chassis.m_ColliderBody)
        return std::nullopt;
    return OBB(BodyPosition(), Object().Rotation(), m_Chassis.m_ColliderBody->Bounds().Size());
}

void YxVehicleBase::FixedUpdateBase()
{
    m_Motion.FixedUpdateCommon();
    m_Drive.FixedUpdateSpeedBase();
    m_Ground.FixedUpdateWheelGroundedBase();
    m_Ground.FixedUpdateDownConstantForceBase();
    m_Road.FixedUpdateCheckCurrentRoadType();
    m_Collisions.UpdateCollisionDetection();
}

void YxVehicleBase::OnContactBegin(const engine::Contact& contact)
{
    m_Collisions.ContactBegin(contact);
}
void YxVehicleBase::OnContactStay(const engine::Contact& contact)
{
    m_Collisions.ContactStay(contact);
}
void YxVehicleBase::OnContactEnd(const engine::Contact& contact)
{
    m_Collisions.ContactEnd(contact);
}

// --- the moves of the race ---

void YxVehicleBase::EnablePhysics(bool enable)
{
    m_OnPhysicsDisable = !enable;
    m_SlowDowns.m_OnStopState = !enable;
    m_Chassis.Body().SetKinematic(!enable);
    m_Chassis.Body().SetAngularVelocity(glm::vec3(0));
    EnableInputAll(enable);
    EnableSteer(enable);
    EnableThrottle(enable);
    m_Drive.m_CurrentThrottle = 0;
    m_Drive.m_CurrentSteer = 0;
    m_Drive.m_OnDriving = enable;
    m_Drive.m_OnAccel = enable;
}

void YxVehicleBase::SetStart()
{
    EnablePhysics(true);
    m_Chassis.RestoreBody();
    m_Chassis.ActiveSideBreak(false);
    SetVelocity(Object().ForwardDirection());
}

void YxVehicleBase::RaceOnState(bool isStart)
{
    m_Drive.m_OnDriving = true;
    m_Chassis.ActiveSideBreak(false);
    if (!IsVehicleLocal())
        return;
    m_Drive.m_OnAccel = true;
    EnableInputAll(true);
    EnableSteer(true);
    EnableThrottle(true);
    if (isStart)
    {
        m_GaugeBooster.StartBoosterOnSpeedMode();
        SetVelocity(Object().ForwardDirection());
    }
}

void YxVehicleBase::RaceEndState()
{
    if (m_Progress.m_OnJumpTarget || m_Ground.m_OnFlyState)
        m_Respawn.Restart();
    CancelAllDriveReset();
    EnableInputAll(false);
    EnableSteer(false);
    EnableThrottle(false);
    if (YxVehicleBase* local = YxGameGlobals::GetVehicleLOCAL())
        local->Notify(YxVehicleEvent::Type::ENDGAME);
    m_Drive.m_CurrentThrottle = 0;
    m_Drive.m_CurrentSteer = 0;
    m_Drive.m_OnDriving = false;
    m_Drive.m_OnAccel = false;
}

void YxVehicleBase::SetPause(bool paused)
{
    m_Drive.m_OnDriving = !paused;
}

void YxVehicleBase::CancelAllDriveEffect()
{
    m_AutoDrive.CancelAutoDrive();
    m_Boosts.AllCancelSpeedUp();
    m_SlowDowns.CancelSlowDown();
    m_SlowDowns.CancelStop();
    m_Drift.ResetDrift();
}

void YxVehicleBase::CancelAllDriveReset()
{
    m_AutoDrive.CancelAutoDrive();
    m_Boosts.AllCancelSpeedUp();
    m_SlowDowns.CancelSlowDown();
    m_SlowDowns.CancelStop();
    m_Respawn.ResetVehicle();
    m_Drift.ResetDrift();
}

void YxVehicleBase::SetPassedStartLine()
{
    const bool waitsForServer = IsVehicleLocal() && YxGameGlobals::OnMultiPlay();
    if (!waitsForServer)
        m_Progress.m_PassedStartLine = true;
}

// --- events ---

void YxVehicleBase::Notify(YxVehicleEvent::Type type, std::initializer_list<engine::Value> values)
{
    YxVehicleNotify::SendNotify(type, &Object(), values);
}

void YxVehicleBase::OnVehicleNoti(const YxVehicleNotify& notification)
{
    if (notification.m_VehicleObject.Get() != &Object() || !IsEnabled() || IsGoal())
        return;
    switch (notification.m_Type)
    {
    case YxVehicleEvent::Type::ITEM_TURTLE_HITTED:
    case YxVehicleEvent::Type::ITEM_UFO_HITTED:
    case YxVehicleEvent::Type::ITEM_UFO_GOLD_HITTED:
        m_Drift.ResetDrift();
        m_Boosts.AllCancelSpeedUp();
        break;
    case YxVehicleEvent::Type::SIDE_DASH_HIT_R:
    case YxVehicleEvent::Type::SIDE_DASH_HIT_L:
        if (IsLocalSimulate())
            m_SlowDowns.SlowInstant(m_SlowDowns.m_SideDashHitSlowDownPercent);
        if (IsPlayerTypeLocal())
            YxGameGlobals::Camera().Shake(1, engine::Forward, engine::Forward);
        break;
    default:
        break;
    }
}
}    // namespace game
