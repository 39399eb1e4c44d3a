/*
 * Brings a car to life, leads it through the phases of a race, moves it and reacts to its events,
 * mostly by calling its topics in a fixed order. OnCreate prepares the body and the listener, and
 * OnStart does what depends on who drives. FixedUpdateBase then runs in each physics step, and
 * contacts are passed on to m_Collisions. Events come in through OnVehicleNoti, which drops those
 * of other cars before ProcessVehicleEvent handles the rest.
 */
#include "game/vehicle/YxVehicleBase.h"

#include "engine/input/Input.h"
#include "engine/physics/Contact.h"
#include "engine/physics/Physics.h"
#include "engine/physics/RigidBody.h"
#include "game/context/RaceLayers.h"
#include "game/context/YxGM.h"
#include "game/context/YxGameGlobals.h"
#include "game/core/YxEventManager.h"
#include "game/core/logs/YxLog.h"
#include "game/settings/YxOptions.h"
#include "game/track/YxTrackSystem.h"
#include "game/vehicle/CarEvents.h"
#include "game/vehicle/items/ItemPattern.h"
#include "game/vehicle/items/ItemValues.h"

namespace game
{
// A new topic must be added here as well before scenes and templates can use its fields.
DESCRIBE(YxVehicleBase, m_Chassis, m_Performance, m_Motion, m_Ground, m_Road, m_Drive, m_Grip,
         m_SlipForce, m_BodyLean, m_AutoDrive, m_Drift, m_DriftSwing, m_DriftGauge, m_Boosts,
         m_GaugeBooster, m_MomentBooster, m_SlipStream, m_SlowDowns, m_Stops, m_Progress,
         m_WrongWay, m_Collisions, m_PassThrough, m_Respawn, m_Statistics, m_Slots, m_Aim,
         m_ActiveSkill, m_Patterns, m_Hits, m_Flattening)

// --- life cycle ---

void YxVehicleBase::OnCreate()
{
    // The race master sets the car's identity only after creation, so nothing here may depend on
    // the player type or slot.
    m_Chassis.FindBody();
    m_Ground.ResetGroundNormal();
    YxEventManager::Init().AddListenerVehicle(Object(), *this, &YxVehicleBase::OnVehicleNoti);
    engine::Physics& physics = engine::Physics::Get();
    // These settings belong to the shared physics world, not to this car. Each new car repeats
    // them with the same result.
    physics.SetLayersCollide(m_LayerVehicle, m_LayerVehicleGhost, false);
    physics.SetLayersCollide(m_LayerWheel, m_LayerVehicleGhost, false);
    // The body doesn't touch the road; only the wheels carry the car.
    physics.SetLayersCollide(m_LayerVehicle, m_LayerRoad, false);
    physics.SetLayersCollide(m_LayerVehicle, m_LayerRoadSide, false);
    physics.SetLayersCollide(m_LayerWheel, m_LayerFence, false);    // wheels don't stand on fences
    SetupStructure();
}

void YxVehicleBase::SetUp()
{
    m_Chassis.SetupWheels();
    // Without a track the car is set up all the same, but isn't registered as a moving target.
    if (YxTrackSystem* track = YxGameGlobals::m_ScriptTrackM.Get())
        track->AddMovingTarget(Object());
    m_Motion.RememberVelocity();
    m_Performance.SetPerformance();
    m_Performance.InitMastery();
    m_Chassis.SetUpBody();
}

void YxVehicleBase::OnStart()
{
    SetUp();
    // GetVehicleLOCAL must already return this car at this point. Otherwise the player's car would
    // start without the camera, the reset and the collision and wrong-way routines.
    if (IsVehicleLocal())
    {
        YxGameGlobals::Camera().SetTargetVehicle(*this);
        m_Respawn.ResetVehicle();
        Start(&Collisions::OnCollisionCount);
        Start(&WrongWay::CoroutinedCheckReverce);
        if (YxGameGlobals::m_ScriptGM && YxGameGlobals::m_ScriptGM->NeedRaceItemSystem())
            SetEachValuesForItemSkill();
    }
    Start(&Progress::CoroutinedCheckFly);
    m_Chassis.DropToGround();
}

// For developers: the keypad's minus key adds a gauge level. Race cars override this.
void YxVehicleBase::Frame(float seconds)
{
    if (engine::Input::Get().WasPressed(engine::Key::KeypadMinus))
        m_DriftGauge.SetLevel(m_DriftGauge->m_DriftGaugeLevel + 1);
}

void YxVehicleBase::OnDestroy()
{
    // Returns the car's items to the item pool. The local car needn't do this, because the pool is
    // destroyed with it.
    if (!IsVehicleLocal())
        m_Slots.RacingItemClear();
    // Undoes the registration from SetUp, if there still is a track.
    if (YxTrackSystem* track = YxGameGlobals::m_ScriptTrackM.Get())
        track->RemoveMovingTarget(Object());
}

// --- identity ---

bool YxVehicleBase::IsVehicleLocal() const
{
    return YxGameGlobals::GetVehicleLOCAL() == this;
}

bool YxVehicleBase::IsMulti_Remote() const
{
    // Tests by exclusion, so in an online race DISPLAY passes too, unlike in IsPlayerTypeRemote.
    return YxGameGlobals::OnMultiPlay() && m_PlayerType != DqPlayerType::LOCAL &&
           m_PlayerType != DqPlayerType::AI;
}

void YxVehicleBase::SetIsUserPlayer()
{
    // These two types leave both flags as they are. For the others the flags are a snapshot: they
    // don't follow a later change of m_PlayerType until this is called again.
    if (m_PlayerType == DqPlayerType::DISPLAY || m_PlayerType == DqPlayerType::END)
        return;
    m_IsUserPlayer = m_PlayerType == DqPlayerType::LOCAL || m_PlayerType == DqPlayerType::REMOTE;
    m_IsLocalUserPlayer = m_PlayerType == DqPlayerType::LOCAL;
}

bool YxVehicleBase::IsSteerHelpWanted() const
{
    // The option belongs to this device, so the answer is the same for whichever car is asked.
    return YxOptions::Get().ControlTypeOption == ControlType::Simple;
}
bool YxVehicleBase::IsMomentBoosterManual() const
{
    return YxOptions::Get().BoosterTypeOption == BoosterType::Manual;
}

bool YxVehicleBase::IsInTutorial() const
{
    const YxGM* const master = YxGameGlobals::m_ScriptGM.Get();
    return master && master->IsTutorial();
}

// Only compares the team colours, which are all the same in a race without teams.
bool YxVehicleBase::IsSameTeamForRank1st() const
{
    const YxGM* const master = YxGameGlobals::m_ScriptGM.Get();
    if (!master || master->GetCurrentRankList().empty())
        return false;
    const YxVehicleBase* const leader = master->GetCurrentRankList().front().Get();
    return leader && leader->m_Team == m_Team;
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
    // The mass cancels out, so cars of different weight gain the same speed. For example, 10 m/s²
    // on 1000 kg in a step of 0.02 s is an impulse of 200, which changes the velocity by 0.2 m/s.
    // A lasting push needs a call in each step.
    m_Chassis.Body().AddImpulse(acceleration * m_Chassis->m_RigidBodyMass * m_Motion->m_FixedDelta);
}

void YxVehicleBase::Rotate(float degrees, const glm::vec3& axis)
{
    // The new turn is multiplied from the left, so `axis` is in world space. To turn about the
    // car's own axis, pass a direction such as Object().UpDirection().
    Object().SetRotation(engine::AngleAxis(degrees, axis) * Object().Rotation());
}

void YxVehicleBase::Halt()
{
    // Boosts, slow-downs and drift aren't cancelled here; CancelAllDriveEffect does that.
    m_Drive.SetTouchStateFalse();
    SetVelocity(glm::vec3(0));
    m_Chassis.Body().SetAngularVelocity(glm::vec3(0));
}

void YxVehicleBase::Teleport(const glm::vec3& position, const glm::quat& rotation)
{
    // The flight must end before the move, or its routine could carry the car away from the new
    // place.
    if (m_Progress->m_OnJumpTarget || m_Ground->m_OnParaglidingState != eParagliding::NONE)
        EndFlight();
    m_AutoDrive.CancelAutoDrive();
    Object().SetPose(position, rotation);
    // Without this the car would be drawn sliding from the old place to the new one.
    Object().SkipInterpolation();
    // The old normal describes the ground that the car has just left.
    m_Ground.ResetGroundNormal();
    m_Chassis.Body().SetAngularVelocity(glm::vec3(0));
    if (!IsVehicleLocal())
        return;
    RaceCamera& camera = YxGameGlobals::Camera();
    camera.SetFollowing(true);
    camera.MoveToCamera(position);
    camera.RotationToCamera(position, Object().UpDirection());
}

void YxVehicleBase::EndFlight()
{
    // The name must match the one that Fly gives to the routine.
    Stop("Flight");
    m_Progress.SetJumpState(false);
    m_Ground.SetParaglidingState(eParagliding::NONE);
}

std::optional<OBB> YxVehicleBase::GetOBB() const
{
    // Without a body collider there is no size to build a box from, so callers must expect an
    // empty result.
    if (!m_Chassis->m_ColliderBody)
        return std::nullopt;
    return OBB(BodyPosition(), Object().Rotation(), m_Chassis->m_ColliderBody->Bounds().Size());
}

void YxVehicleBase::FixedUpdateBase()
{
    m_Drive.FixedUpdateSpeedBase();
    // Goes through the virtual function, so that other kinds of cars can replace the ground check
    // and keep this order. It runs before the down force and the road check, which come after this
    // step's contact is known.
    FixedUpdateWheelGroundedBase();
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

// --- phases of the race ---

void YxVehicleBase::SetStart()
{
    m_Stops.EnablePhysics(true);
    m_Chassis.RestoreBody();
    m_Chassis.ActiveSideBreak(false);
    // The direction has length 1, so the car sets off at 1 m/s.
    SetVelocity(Object().ForwardDirection());
}

void YxVehicleBase::RaceOnState(bool isStart)
{
    m_Drive.SetDriving(true);
    m_Chassis.ActiveSideBreak(false);
    // Other cars only get the driving state and the released brake. Pedal and controls are for the
    // player's own car.
    if (!IsVehicleLocal())
        return;
    m_Drive.SetAccel(true);
    m_Drive.EnableControls(true);
    // When `isStart` is false, the car keeps its velocity and gets no start booster.
    if (isStart)
    {
        m_GaugeBooster.StartBoosterOnSpeedMode();
        SetVelocity(Object().ForwardDirection());
    }
}

void YxVehicleBase::RaceEndState()
{
    // A car in the air is restarted first, before its patterns, items and driving effects are
    // cleared.
    if (m_Progress->m_OnJumpTarget || m_Ground->m_OnFlyState)
        m_Respawn.Restart();
    m_Patterns.StopNowAffectedPatternALL();
    CancelAllDriveReset();
    m_Slots.RacingItemClear();
    m_Patterns.CancelAllItem();
    m_Aim.TargetingItemReset();
    m_Drive.SetRacing(false);
    m_SlipStream.UpdateSlipStreamBase();    // this last update ends the slipstream
    // Goes to the player's own car, whichever car has ended its race, so that car can get ENDGAME
    // several times.
    if (YxVehicleBase* local = YxGameGlobals::GetVehicleLOCAL())
        local->Notify(YxVehicleEvent::Type::ENDGAME);
}

void YxVehicleBase::SetPause(bool paused)
{
    // In the tutorial neither pausing nor resuming touches the driving state.
    if (!IsInTutorial())
        m_Drive.SetDriving(!paused);
}

void YxVehicleBase::CancelAllDriveEffect()
{
    m_AutoDrive.CancelAutoDrive();
    m_Boosts.AllCancelSpeedUp();
    m_SlowDowns.CancelSlowDown();
    m_Stops.CancelStop();
    m_Drift.ResetDrift();
    YxLog::Nor("드리프트 종료 이유 : CancelAllDriveEffect,");
}

// Does what CancelAllDriveEffect does, and also resets the vehicle through m_Respawn, just before
// the drift.
void YxVehicleBase::CancelAllDriveReset()
{
    m_AutoDrive.CancelAutoDrive();
    m_Boosts.AllCancelSpeedUp();
    m_SlowDowns.CancelSlowDown();
    m_Stops.CancelStop();
    m_Respawn.ResetVehicle();
    m_Drift.ResetDrift();
    YxLog::Nor("드리프트 종료 이유 : CancelAllDriveReset,");
}

// --- events ---

void YxVehicleBase::Notify(YxVehicleEvent::Type type, std::initializer_list<engine::Value> values)
{
    // The object identifies the car, and OnVehicleNoti compares it to pick out its own events.
    YxVehicleNotify::SendNotify(type, &Object(), values);
}

void YxVehicleBase::SendWarp() const
{
    if (YxGameGlobals::OnMultiPlay())
        CarWarped.Send(m_PlayerSlot, BodyPosition(), Object().Rotation(), Velocity());
}

void YxVehicleBase::OnVehicleNoti(const YxVehicleNotify& notification)
{
    if (notification.m_VehicleObject.Get() == &Object())
        ProcessVehicleEvent(notification);
}

void YxVehicleBase::ProcessVehicleEvent(const YxVehicleNotify& notification)
{
    // A disabled or finished car ignores every event, item hits included.
    if (!IsEnabled() || m_Progress->m_IsGoal)
        return;
    // The cast gives null if the event has no script or one that isn't an ItemPattern. Such an
    // event skips the defence and reaches React with a null cause.
    const engine::Handle<ItemPattern> cause =
        dynamic_cast<ItemPattern*>(notification.m_Event.m_Script.Get());
    if (cause)
    {
        // The defence is decided first, so that Hitting can report the result. A hit that is
        // warded off ends here: no reaction, no slow-down and no statistics.
        const bool isWardedOff = m_Hits.TryDefend(*cause);
        Hitting(*cause, *this, isWardedOff);
        if (isWardedOff)
            return;
    }
    m_Hits.React(notification.m_Type, cause.Get());
    switch (notification.m_Type)
    {
    case YxVehicleEvent::Type::ITEM_DETERMINED:
        // The sender must put the item first in the event's values.
        m_Slots.ItemDetermined(notification.m_Event.GetIntValue(0));
        break;
    case YxVehicleEvent::Type::SIDE_DASH_HIT_R:
    case YxVehicleEvent::Type::SIDE_DASH_HIT_L:
        // Only the device that simulates the car slows it down, while the shake depends on the
        // player type. A computer car simulated here is slowed without shaking the camera.
        if (IsLocalSimulate())
            m_SlowDowns.SideDashHitSlowDown();
        if (IsPlayerTypeLocal())
            YxGameGlobals::Camera().Shake(1, engine::Forward, engine::Forward);
        break;
    default:
        // Only types without a case above get here, so the statistics don't see determined items
        // or side-dash hits through this call.
        m_Statistics.HandleEvent(notification.m_Type);
        break;
    }
}
}    // namespace game
