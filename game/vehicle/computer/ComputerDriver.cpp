/*
 * Drives a car by computer, with one routine per state and a set of updates for each frame and
 * physics step. m_AIState selects the routine; each one loops until that field changes, then calls
 * NextState to start its successor. NORMAL_STATE sets the throttle and picks a target point on the
 * waypoint line. UpdateAI derives the steering input and the drift decisions from that target, and
 * FixedUpdateAI turns the car itself toward it. StartDriving and StopDriving hand the car over,
 * and CoroutineManageGauge runs alongside the states to fire boosts.
 */
#include "game/vehicle/computer/ComputerDriver.h"

#include "engine/math/Random.h"
#include "engine/physics/RigidBody.h"
#include "game/context/YxGM.h"
#include "game/context/YxGameGlobals.h"
#include "game/core/motion/Speed.h"
#include "game/vehicle/YxVehicleRemoteController.h"

namespace game
{
DESCRIBE(ComputerDriver, m_AIState, m_OnOptionAutoSteer, m_IsAITutorialMode,
         m_AIGiveupDistanceOnTutorial, m_AIIncreaseGaugeOnDrive, m_CornerLookAheadMetres,
         m_AIDriveOffsetDefault, m_AutoDriveTargetDistance, m_RotationLockSpeedKPH,
         m_AICanInstantBoostTime, m_AIDriftActiveSpeedPerDefaultMax, m_DriftAutoCapableInterval,
         m_SteerHelpForwardDistance, m_SteerHelpTargetRatioOnDRIFT, m_SteerHelpTargetRatioOnNORMAL,
         m_SteerHelpSensitiveOnDIRFT, m_SteerHelpSensitiveOnNORMAL,
         m_ConstSteerHelpLerpRatioOnDRIFT, m_ConstSteerHelpLerp_DEFAULT, READY_STATE, NORMAL_STATE,
         GOAL_STATE, DISABLE_STATE, CoroutineManageGauge, CoroutinePlayHorn)

using engine::Random;

namespace
{
constexpr int LastLine = int(YxWayPointManager::SET::S_6);
}

ComputerDriver::ComputerDriver(YxVehicleRemoteController& controller)
    : VehicleTopic(controller), m_Controller(controller)
{
}

bool ComputerDriver::IsDriving() const
{
    return m_Car.IsPlayerTypeAI();
}

// --- taking over and leaving ---

void ComputerDriver::StartDriving()
{
    // With this option on, UpdatePathToSteer can return early and leave the steering alone, so it
    // is cleared when the computer takes over.
    m_OnOptionAutoSteer = false;
    if (const YxGM* master = YxGameGlobals::m_ScriptGM.Get())
    {
        // A takeover during the race isn't a first start, so READY_STATE then skips the starting
        // boost and doesn't reset the record.
        if (master->GetGameState() >= GameState::ON_GAME)
            m_IsAIFirstStart = false;
        // The time that has already passed counts toward the computer's record.
        m_AICurrentRecord = master->GetStateElapsedTime();
    }
    StartAI();
}

void ComputerDriver::StartAI()
{
    m_Car.m_Drive.LimitSpeed(m_Car.m_Drive->m_MaxSpeedPerHourDefault);
    // Only provisional: READY_STATE picks a random line after its first wait.
    m_AIWPointCurrentSet = YxWayPointManager::SET::S_3;
    m_bUseAutoMode = false;
    m_Controller.m_Input.SetAutoMode(false);
    m_bUseAutoMode_Steer = true;
    m_bUseAutoMode_Drift = true;
    m_bUseAutoMode_Item = true;
    m_bUseAutoMode_ActiveSkill = true;
    // READY is right even in the middle of a race, because READY_STATE sees that the game is on
    // and moves to NORMAL without holding the car.
    m_AIState = StateAI::READY;
    NextState();
}

void ComputerDriver::StopDriving()
{
    // This routine loops forever and would go on firing boosts for the next driver.
    m_Car.Stop(&ComputerDriver::CoroutineManageGauge);
    m_Controller.m_Planner.SetMinSightDistance(1);
    m_Controller.m_Planner.ClearLists();
    m_Car.m_DriftSwing.CancelSwing();
    // Setting the field is enough: the running state's routine leaves its loop at its next check
    // and starts DISABLE_STATE itself.
    m_AIState = StateAI::DISABLE;
}

void ComputerDriver::NextState()
{
    // These two states have no routine.
    if (m_AIState == StateAI::DRIFT_IN || m_AIState == StateAI::DRIFT_COUNT)
        return;
    // The routine is found by name, so READY becomes "READY_STATE". A state and its routine have
    // to be renamed together.
    const std::string routine = engine::EnumName(m_AIState) + "_STATE";
    // Prevents two copies of one routine. After a takeover, StartAI has already started
    // READY_STATE when the old DISABLE_STATE ends and calls NextState too.
    m_Car.Stop(routine);
    m_Car.Start(routine);
}

// --- waypoint line ---

void ComputerDriver::SetWPointSet(YxWayPointManager::SET set)
{
    m_AIWPointCurrentSet = set;
    SetAIWayPointChangeTime();
}

void ComputerDriver::SetAIWayPointChangeTime()
{
    // Keeps the car on its line for 5 to 10 seconds of real time.
    m_AIWPointChangeTime = YxGameGlobals::GetRealTime() + Random::Shared().Range(5.0f, 10.0f);
}

void ComputerDriver::ChangeWaypointSet()
{
    YxTrackSystem* const track = YxGameGlobals::m_ScriptTrackM.Get();
    if (!track || YxGameGlobals::GetRealTime() < m_AIWPointChangeTime)
        return;
    const int segment = track->GetSegmentNumber(m_Car.Object());
    // The line changes only when the car is found in a different segment from the stored one. The
    // number isn't refreshed while the timer runs, so it can be several segments old when it is
    // compared.
    if (segment == std::exchange(m_AISegmentNumberPREV, segment))
        return;
    // Of the eight entries, two are +1, two are -1 and two are 0, a chance of one in four for
    // each. Moves of +2 and -2 have one in eight each.
    constexpr int Moves[] = {1, -1, 1, -1, 0, 2, -2, 0};
    const int moved = int(m_AIWPointCurrentSet) + Moves[Random::Shared().Range(0, 7)];
    const bool takesBestLine = Random::Shared().Fraction() < m_Traits.m_AIOptimalCoursePercent;
    SetWPointSet(YxWayPointManager::SET(takesBestLine ? 0 : engine::Clamp(moved, 0, LastLine)));
    // Comes after the random choice, so that a fixed line overrides it.
    SettingAIWayPoint();
}

void ComputerDriver::SettingAIWayPoint()
{
    // A reference, so the clamped number is also written back to the traits. Zero means that no
    // line is fixed and the current one stays.
    int& line = m_Traits.m_AIWPointSet;
    line = engine::Clamp(line, 0, LastLine);
    if (line != 0)
        m_AIWPointCurrentSet = YxWayPointManager::SET(line);
}

RoadPoint ComputerDriver::GetForwardPosition(float metres) const
{
    // A rush uses this line only for the lookup. The chosen line is kept and applies again
    // afterwards.
    const auto line = m_Car.IsInRush() ? YxWayPointManager::SET::S_3 : m_AIWPointCurrentSet;
    return m_Car.m_Progress.PointOnLine(int(line), metres, metres);
}

// --- states ---

// Holds the car in place until the race starts.
engine::Routine ComputerDriver::READY_STATE()
{
    co_await engine::EndOfFrame();
    m_Controller.m_Planner.FindTrackObjectPool();
    m_AIWPointCurrentSet = static_cast<YxWayPointManager::SET>(Random::Shared().Range(2, 4));
    const glm::vec3 start = m_Car.BodyPosition();
    while (m_AIState == StateAI::READY)
    {
        const YxGM* const master = YxGameGlobals::m_ScriptGM.Get();
        if (master && master->GetGameState() >= GameState::ON_GAME)
            m_AIState = StateAI::NORMAL;
        else
        {
            m_Car.m_Drive.Straighten();
            m_Car.m_Drive.SetThrottle(0);
            // Position and velocity are both reset in every physics step, so that gravity or a
            // push can't move the car off its starting place.
            m_Car.Object().SetPosition(start);
            m_Car.SetVelocity(glm::vec3(0));
        }
        co_await engine::PhysicsStep();
    }
    m_Car.m_Drive.SetThrottle(1);
    m_Car.m_Drive.Straighten();
    SetAIWayPointChangeTime();
    const YxGM* const master = YxGameGlobals::m_ScriptGM.Get();
    if (m_IsAIFirstStart && master && !master->GetUseAccelTest())
    {
        m_AICurrentRecord = 0;
        if (master->NeedRaceItemSystem())
            m_Car.m_GaugeBooster.StartBoosterOnItemMode();
        // StopDriving can run during this wait, so the state has to be tested again below.
        co_await engine::PhysicsStep();
    }
    if (m_AIState != StateAI::DISABLE)    // the player may already have taken the car back
        m_Car.Restart(&ComputerDriver::CoroutineManageGauge);
    NextState();
}

engine::Routine ComputerDriver::NORMAL_STATE()
{
    while (m_AIState == StateAI::NORMAL)
    {
        // While the planner is braking, neither branch writes the throttle, so full throttle
        // doesn't cancel the braking.
        if (m_Car.m_Drive->m_DisableThrottleInput)
            m_Car.m_Drive.SetThrottle(0);
        else if (!m_Controller.m_Planner->m_OnBreak)
            m_Car.m_Drive.SetThrottle(1);
        m_Controller.m_Planner.ClearLists();
        // The target is set once a frame. UpdatePathToSteer and the physics steps use it until the
        // next one.
        UpdatePathEndPoint();
        co_await engine::EndOfFrame();
    }
    NextState();
}

engine::Routine ComputerDriver::GOAL_STATE()
{
    m_Car.RaceEndState();
    if (YxGM* master = YxGameGlobals::m_ScriptGM.Get())
        master->GoalCeremony(m_Car);
    while (m_AIState == StateAI::GOAL)
    {
        // Takes the frame's seconds off the throttle, so full throttle fades to 0 in one second.
        m_Car.m_Drive.SetThrottle(
            std::max(0.0f, m_Car.m_Drive->m_CurrentThrottle - m_Car.m_Motion->m_UpdateDelta));
        co_await engine::EndOfFrame();
    }
    NextState();
}

engine::Routine ComputerDriver::DISABLE_STATE()
{
    while (m_AIState == StateAI::DISABLE)
        co_await engine::EndOfFrame();
    NextState();
}

// Fires a boost whenever the gauge's level is higher than a random number from 0 to 2. The first
// number can also be 3, the gauge's highest level, so one driver in four never fires.
engine::Routine ComputerDriver::CoroutineManageGauge()
{
    int boostLevelsToKeep = Random::Shared().Range(0, 3);
    while (true)
    {
        // A boost has to wait until the car is driving on the ground, without a running boost or a
        // drift.
        if (m_Car.m_Drive->m_OnDriving && !m_Car.m_Boosts->m_OnBoostState &&
            m_Car.m_DriftGauge->m_DriftGaugeLevel > boostLevelsToKeep &&
            m_Car.m_Drift->m_DriftTransition == DRIFT_STATE::NONE && !m_Car.m_Ground->m_OnFlyState)
        {
            boostLevelsToKeep = Random::Shared().Range(0, 2);
            m_Car.m_GaugeBooster.FireGaugeBooster();
            // With the half second below, the next check comes 1.5 seconds after a boost.
            co_await engine::Seconds(1);
        }
        co_await engine::Seconds(0.5f);
    }
}

engine::Routine ComputerDriver::CoroutinePlayHorn(float seconds)
{
    YxGameGlobals::Sound().PlaySoundFx(SOUND_FX::HORN_DEFAULT);
    m_UseHorn = true;
    co_await engine::Seconds(seconds);
    m_UseHorn = false;
}

// --- each frame ---

void ComputerDriver::UpdateAI()
{
    const YxGM& master = *YxGameGlobals::m_ScriptGM;
    if (master.IsPause())
        return;
    m_Car.UpdateBase();    // also while the car coasts after the race
    if (!master.IsOnGame())
        return;
    // Without the computer at the wheel, only the car's progress is kept up to date.
    if (!IsDriving())
    {
        m_Car.m_Progress.UpdateDistanceBase();
        return;
    }
    if (master.NeedDriftSystem())
    {
        m_Car.m_DriftGauge.UpdateIncreaseGaugeOnDrifting();
        m_Car.m_DriftGauge.UpdateDriftGaugeIncrease();
    }
    if (master.NeedRaceItemSystem())
        UpdateItems();
    // This call also advances the record, so it must run once a frame.
    if (CheckUpdateGoal())
        return;
    m_Car.m_Progress.UpdateDistanceBase();
    // A stopped car still updates its distance, but makes no steering or drift decisions.
    if (m_Car.m_Stops->m_OnStopState)
        return;
    // Steering comes before the drift update, which takes the drift's direction from the sign of
    // m_CurrentSteer.
    UpdatePathToSteer();
    UpdateDriftAutoState();
    m_Car.m_Drift.UpdateDriftSlipBase_AI();
    // The local car's option decides whether this car uses slipstreams.
    const YxVehicleBase* const local = YxGameGlobals::GetVehicleLOCAL();
    if (local && local->m_SlipStream->m_OnOptionSlipSteam)
        m_Car.m_SlipStream.UpdateSlipStreamBase();
}

void ComputerDriver::UpdateItems()
{
    m_Car.m_Aim.UpdateSearchTargetBase();
    // The computer leaves items alone if the player is in automatic mode with automatic items off,
    // or is in a rush on their own car without m_bUseAutoMode.
    const bool playerFiresItems = m_Controller.m_Input->m_bAutoModeLocal && !m_bUseAutoMode_Item;
    const bool isPlayerInRush = m_Car.m_IsUserPlayer && !m_bUseAutoMode && m_Car.IsInRush();
    if (!playerFiresItems && !isPlayerInRush && m_AIState != StateAI::GOAL &&
        m_AIState != StateAI::DISABLE)
        m_Controller.m_ComputerItemUse.UpdateUseItems(m_Car.m_IsLocalUserPlayer && !m_bUseAutoMode);
}

bool ComputerDriver::CheckUpdateGoal()
{
    if (m_Car.m_Progress->m_IsGoal)
        return true;
    // Not reached after the goal, so the record stops at the finishing time.
    m_AICurrentRecord += m_Car.m_Motion->m_UpdateDelta;
    return false;
}

bool ComputerDriver::CheckFixedUpdateGoal() const
{
    return !m_Car.IsVehicleLocal() && m_Car.m_Progress->m_IsGoal;
}

bool ComputerDriver::IsGiveupPhaseItem() const
{
    return m_IsAITutorialMode && m_Car.m_Progress->m_DistanceToGoal < m_AIGiveupDistanceOnTutorial;
}

void ComputerDriver::UpdateAIIncreaseGaugeOnDrifting()
{
    // The divisor is the number of seconds that it takes to add 1 to the gauge. With 20, a frame
    // of 0.02 seconds adds 0.001.
    if (!m_Car.m_Drift->m_OnDriftState && m_Car.m_Drive->m_OnDriving && !m_Car.IsVehicleLocal())
        m_Car.m_DriftGauge.Fill(m_Car.m_Motion->m_UpdateDelta / m_AIIncreaseGaugeOnDrive);
}

void ComputerDriver::UpdatePathEndPoint()
{
    const bool usesAutoDriveDistance =
        m_Controller.m_Input->m_bAutoModeLocal && !m_Car.m_Effects.m_OnItemEffectDragonRush;
    m_AICurrentDriveLineOffset =
        usesAutoDriveDistance ? m_AutoDriveTargetDistance : m_AIDriveOffsetDefault;
    // The faster the car, the farther ahead it aims. With an offset of 10 and a lock speed of 100,
    // a car at 50 km/h aims 10 + 50 / 100 * 20 = 20 metres ahead.
    const float metres = m_AICurrentDriveLineOffset +
                         MPSToKPH(m_Car.m_Motion->m_fVelocityMag) / m_RotationLockSpeedKPH * 20;
    m_Car.m_Progress.AimAt(GetForwardPosition(metres).position);
    m_AIDriveTargetPos = m_Car.m_Progress->m_vWayNextPos;
    // Lets FixedUpdateSteeringBase_AI_NEW notice that the car has been moved since the target was
    // set.
    m_AimedFrom = m_Car.BodyPosition();
}

// Sets the steering to full lock toward the target, for animations and drifts.
// FixedUpdateSteeringBase_AI_NEW turns the car itself.
void ComputerDriver::UpdatePathToSteer()
{
    // FixedUpdateAISteerHelpBase steers gradually under the same option, and full lock would
    // overwrite its result.
    const bool isSteeringAssisted = m_OnOptionAutoSteer && !m_Controller.m_Input->m_bAutoModeLocal;
    if (isSteeringAssisted && !m_Car.m_Effects.m_OnItemEffectDragonRush)
        return;
    // The dot product is positive if the target lies on the car's right. A target straight ahead
    // gives 0 and counts as right.
    const bool isTargetRight =
        glm::dot(m_Car.Object().RightDirection(), m_AIDriveTargetPos - m_Car.BodyPosition()) >= 0;
    m_Car.m_Drive.Steer(m_Car.m_Ground->m_OnFlyState ? 0 : isTargetRight ? 1 : -1);
}

// --- drift ---

void ComputerDriver::UpdateDriftAutoState()
{
    Drift& drift = m_Car.m_Drift;
    Road& road = m_Car.m_Road;
    // While this flag is set, Road decides whether the drift area continues, and the look-ahead
    // isn't used.
    if (road->m_bOnRoadDriftPrev)
        road.CheckOnTheFinalStep();
    else
        road.SetDriftCapableArea(IsCornerAhead());
    const bool isCorner = road->m_bOnDriftCapableArea;
    drift.LeaveStraightLine();
    if (drift->m_DriftTransition == DRIFT_STATE::DRIFT_START)
        drift.DriftInAI(m_Car.m_Drive->m_CurrentSteer < 0);
    // The transition is read again instead of using an else, so a change made by DriftInAI already
    // counts in this frame.
    if (drift->m_DriftTransition == DRIFT_STATE::DRIFT_IN && !isCorner)
        drift.DriftOut();

    const bool cannotDrift =
        m_Car.m_SlowDowns->m_OnSlowDownState || m_Car.m_Stops->m_OnStopState || !isCorner;
    const float speed = m_Car.m_Motion->m_fVelocityMag;
    if (drift->m_DriftTransition == DRIFT_STATE::NONE)
    {
        const bool mayStart = !cannotDrift && speed > drift->m_DriftActionCapableSpeedMPS &&
                              drift->m_ElapsedDriftAfterTime > m_DriftAutoCapableInterval;
        // The handlers run only when the answer changes. OnDriftAutoState_CAPABLE makes a random
        // choice, and repeating it every frame would make a drift almost certain. A refusal
        // therefore holds until mayStart has been false once.
        if (mayStart && m_DriftAutoState != DRIFT_AUTO_STATE::CAPABLE)
        {
            OnDriftAutoState_CAPABLE();
            m_DriftAutoState = DRIFT_AUTO_STATE::CAPABLE;
        }
        else if (!mayStart && m_DriftAutoState != DRIFT_AUTO_STATE::DEACTIVE)
        {
            // Also reached from ON after a drift, which is how the time of its end gets recorded.
            OnDriftAutoState_DEACTIVE();
            m_DriftAutoState = DRIFT_AUTO_STATE::DEACTIVE;
        }
    }
    else if (drift->m_DriftTransition == DRIFT_STATE::DRIFT_IN)
        m_DriftAutoState = DRIFT_AUTO_STATE::ON;
}

// True if a corner that is sharp enough for a drift is in sight.
bool ComputerDriver::IsCornerAhead() const
{
    YxTrackSystem* const track = YxGameGlobals::m_ScriptTrackM.Get();
    // Without a track, or with the car on no segment, there is no road direction to compare, so no
    // corner is reported.
    if (!track || !track->GetCurrentSeg(m_Car.Object()))
        return false;
    const glm::vec3 roadDirection = track->GetRoadForwardVector(m_Car.Object());
    // Compares the road's direction at the car with that of the last 5 metres before the
    // look-ahead distance. With 30 metres, that is the stretch from 25 to 30. If it points 40
    // degrees away and the limit is 35, a corner is ahead.
    const glm::vec3 near =
        track->GetForwardPosition(m_Car.Object(), m_CornerLookAheadMetres - 5).position;
    const glm::vec3 far =
        track->GetForwardPosition(m_Car.Object(), m_CornerLookAheadMetres).position;
    return engine::AngleBetween(roadDirection, far - near) >= m_Car.m_Road->m_CornerRoadAngle;
}

void ComputerDriver::OnDriftAutoState_CAPABLE()
{
    if (!IsDriving() || m_Car.m_Effects.m_OnItemEffectDragonRush)
        return;
    const bool isInAutoMode = m_Controller.m_Input->m_bAutoModeLocal;
    const Drive& drive = m_Car.m_Drive;
    // In automatic mode the player's drift setting decides alone. Otherwise the car must be fast
    // enough, the pause since the last drift long enough and the random draw favourable. With a
    // top speed of 200 and a factor of 0.8, it must go faster than 160 km/h.
    const bool wantsDrift =
        isInAutoMode
            ? m_bUseAutoMode_Drift
            : drive->m_CurrentSpeedPerHour >
                      drive->m_MaxSpeedPerHourDefault * m_AIDriftActiveSpeedPerDefaultMax &&
                  YxGameGlobals::GetRealTime() - m_AILastDriftEndTime > m_AICanInstantBoostTime &&
                  Random::Shared().Fraction() <= m_Traits.m_AIDriftAutoPercent;
    if (!wantsDrift)
    {
        // A refused drift restarts the pause too, as if a drift had just ended.
        m_AILastDriftEndTime = YxGameGlobals::GetRealTime();
        return;
    }
    const float delay =
        isInAutoMode ? Random::Shared().Range(0.3f, 0.8f) : Random::Shared().Range(0.05f, 0.5f);
    // The random delay keeps cars from all starting to drift at the same point. Restart replaces a
    // start that is still pending.
    m_Car.Restart(&Drift::CoroutineDriftStart, delay);
}

void ComputerDriver::OnDriftAutoState_DEACTIVE()
{
    if (IsDriving())
        m_AILastDriftEndTime = YxGameGlobals::GetRealTime();
}

// --- each physics step ---

void ComputerDriver::FixedUpdateAI()
{
    const YxGM& master = *YxGameGlobals::m_ScriptGM;
    // These two updates also run during a pause and after the goal, before the returns below.
    m_Car.m_Motion.FixedUpdateCommon();
    m_Car.FixedUpdateBase();
    if (master.IsPause())
        return;
    if (m_Car.m_Progress->m_IsGoal || !master.IsOnGame())
    {
        m_Controller.SlowDownAfterRace();
        return;
    }
    if (m_Car.m_Chassis.Body().IsKinematic() || m_Car.m_IsRemoteSync || m_Car.m_Progress.CheckFly())
        return;
    if (m_Car.m_PlayerType == DqPlayerType::AI)
    {
        FixedUpdateSteeringBase_AI_NEW();
        // The player's input is added to the computer's steering in automatic mode, or if the
        // player has turned automatic steering off.
        if (m_Controller.m_Input->m_bAutoModeLocal ||
            (m_Car.m_IsLocalUserPlayer && !m_bUseAutoMode_Steer))
            m_Controller.m_Input.FixedUpdateInput_M();
        m_Car.m_Motion.FixedInpulseTransformBase_M();
        m_Car.m_DriftSwing.FixedUpdateDriftActionBase_M();
        m_Car.m_Drift.FixedUpdateDriftBase_M();
    }
    // Outside the AI block, so a car that has another player type by now still gets its throttle.
    if (!m_Car.m_Drive->m_DisableThrottleInput)
        m_Car.m_Drive.FixedUpdateThrottleBase();
    m_Car.m_Motion.RememberVelocity();
}

// Turns the car toward the target, faster at larger angles and higher speeds.
void ComputerDriver::FixedUpdateSteeringBase_AI_NEW()
{
    const Ground& ground = m_Car.m_Ground;
    const float step = m_Car.m_Motion->m_FixedDelta;
    engine::SceneObject& car = m_Car.Object();
    const glm::vec3 forward = car.ForwardDirection();
    if (ground->m_OnFlyState)
    {
        // In the air the car keeps its heading while its nose is levelled against the ground
        // normal. Each step closes 2 percent of the gap, so after 50 steps about 36 percent is
        // left.
        const glm::vec3 level =
            engine::Normalise(engine::ProjectOnPlane(forward, ground->m_GroundedNormal));
        car.SetRotation(engine::Slerp(
            car.Rotation(), engine::LookRotation(level, ground->m_GroundedNormal), 0.02f));
        // Steering 1 adds 12 * 0.02 = 0.24 m/s per 0.02-second step, diagonally forward and right.
        // Steering 0 adds nothing.
        m_Car.SetVelocity(m_Car.Velocity() + engine::Normalise(car.RightDirection() + forward) *
                                                 (12 * step * m_Car.m_Drive->m_CurrentSteer));
        return;
    }
    // If a warp or a reset has just moved the car, the target is outdated until the next frame.
    constexpr float MaxMetresPerFrame = 10;
    // A target of exactly zero counts as not set. Without a target, the car's own direction is
    // used, which makes the angle 0, so a car on its wheels doesn't turn.
    const bool hasTarget = m_AIDriveTargetPos != glm::vec3(0) &&
                           engine::Distance(m_AimedFrom, m_Car.BodyPosition()) <= MaxMetresPerFrame;
    const glm::vec3 toTarget = hasTarget ? m_AIDriveTargetPos - m_Car.BodyPosition() : forward;
    const float angle = std::min(60.0f, engine::AngleBetween(forward, toTarget));
    // The share of the turn made in this step. At 30 degrees and 20 m/s, a step of 0.02 gives 0.02
    // * 0.5 * (30 + 20) = 0.5, half the way. With no wheel on the ground it is a fixed 0.02 * 35 =
    // 0.7, whatever the angle.
    const float fraction =
        ground->m_IsWheelGroundedAny
            ? step * std::sin(glm::radians(angle)) * (angle + m_Car.m_Motion->m_fVelocityMag)
            : step * 35;
    car.SetRotation(engine::Nlerp(
        car.Rotation(), engine::LookRotation(toTarget, ground->m_GroundedNormal), fraction));
}

void ComputerDriver::FixedUpdateAISteerHelpBase()
{
    YxTrackSystem* const track = YxGameGlobals::m_ScriptTrackM.Get();
    if (!track)
        return;
    const bool drifts = m_Car.m_Drift->m_OnDriftState;
    const float ratio = drifts ? m_SteerHelpTargetRatioOnDRIFT : m_SteerHelpTargetRatioOnNORMAL;
    const float sensitivity = drifts ? m_SteerHelpSensitiveOnDIRFT : m_SteerHelpSensitiveOnNORMAL;
    const float rate = drifts ? m_ConstSteerHelpLerpRatioOnDRIFT : m_ConstSteerHelpLerp_DEFAULT;
    const float step = m_Car.m_Motion->m_FixedDelta;

    const engine::SceneObject& car = m_Car.Object();
    // In the car's own space, x is the sideways distance, so its sign tells which way to steer.
    const glm::vec3 ahead =
        car.PointToLocal(track->GetForwardPosition(car, m_SteerHelpForwardDistance).position);
    const glm::vec3 here = car.PointToLocal(track->GetForwardPosition(car, 0).position);
    // Subtracting all of `here` would steer parallel to the road and never return to its line.
    // Keeping a small part of it pulls the car back. With a step of 0.02 and a ratio of 10, 0.8 of
    // `here` is subtracted, so on a straight road whose line is 1 metre to the right, 0.2 metres
    // remain to the right.
    const glm::vec3 aim = engine::Normalise(ahead - (here - here * step * ratio));
    const float target = engine::Clamp(aim.x * sensitivity, -1.0f, 1.0f);
    const float steer = m_Car.m_Drive->m_CurrentSteer;
    // If the target is on the other side, steering starts from 0 instead of unwinding the old lock
    // first. From -0.5 toward 0.4 with a factor of 0.1, the result is 0.04 instead of -0.41.
    m_Car.m_Drive.Steer(engine::Lerp(target * steer < 0 ? 0 : steer, target, rate * step));
}
}    // namespace game
