/*
 * Runs a race car for whoever is driving it. OnStart picks the kind of driver, and from then on
 * Frame and PhysicsStep send each tick to the local code here, to RemoteDriver or to
 * ComputerDriver. The methods that change the driver set m_PlayerType and the place of simulation,
 * which the next tick's routing reads. SlowDownAfterRace is shared: both the local code and
 * ComputerDriver call it once the race is over.
 */
#include "game/vehicle/YxVehicleRemoteController.h"

#include "engine/object/World.h"
#include "engine/physics/Physics.h"
#include "engine/physics/RigidBody.h"
#include "game/context/YxGM.h"
#include "game/context/YxGameGlobals.h"
#include "game/core/YxEventManager.h"
#include "game/core/logs/YxLog.h"

namespace game
{
DESCRIBE(YxVehicleRemoteController, m_Input, m_Computer, m_ComputerItemUse, m_Planner)

void YxVehicleRemoteController::OnCreate()
{
    // Without a game master the car stays inert: OnStart also returns early, so m_HasStarted stays
    // false and no tick does anything.
    if (YxGameGlobals::m_ScriptGM)
        YxVehicleBase::OnCreate();
}

void YxVehicleRemoteController::OnStart()
{
    if (!YxGameGlobals::m_ScriptGM)
        return;
    YxVehicleBase::OnStart();
    m_HasStarted = true;
    m_IsDrivenByPlayer = IsVehicleLocal() && !m_IsComputerDriven;
    if (m_IsDrivenByPlayer)
    {
        // Has no effect, because YxEventManager never sends this event.
        YxEventManager::Init().AddListener(*this, "OnPause");
        StartLocal();
    }
    else if (m_PlayerType == DqPlayerType::GHOST)
        m_RemoteDriver.StartRemote();
    else if (YxGameGlobals::OnMultiPlay() && m_PlayerType != DqPlayerType::AI && !IsVehicleLocal())
    {
        // This has to come before NextState, because it leaves the computer driver in DISABLE.
        // NextState then starts the routine that idles until the state changes.
        ChangePlayer();
        m_Computer.NextState();    // the computer driver stands by, in case it has to take over
        m_RemoteDriver.StartRemote();
    }
    else
    {
        // Reached by computer opponents, and also by the player's own car after DriveByComputer.
        m_VehicleSync.Close();
        ChangeAutoAI();
    }
}

bool YxVehicleRemoteController::IsRemoteOrGhost() const
{
    return m_IsRemoteSync || IsPlayerTypeRemote() || m_PlayerType == DqPlayerType::GHOST;
}

void YxVehicleRemoteController::Frame(float seconds)
{
    if (!m_HasStarted)
        return;
    m_Motion.UpdateDeltaTimeBase(seconds);
    // UpdateLocal makes this call for a car the player drives, but it doesn't run when the
    // computer has the car from the start.
    if (m_IsComputerDriven)
        m_Input.UpdateUI();
    // Tested before the player type, so a car that started as the player's keeps using UpdateLocal
    // even if m_PlayerType changes later.
    if (m_IsDrivenByPlayer)
        UpdateLocal();
    else if (IsRemoteOrGhost())
        m_RemoteDriver.UpdateRemote();
    else
        m_Computer.UpdateAI();
}

void YxVehicleRemoteController::PhysicsStep(float seconds)
{
    if (!m_HasStarted)
        return;
    m_Motion.FixedUpdateDeltaTimeBase(seconds);
    if (m_IsDrivenByPlayer)
        FixedUpdateLocal();
    else if (IsRemoteOrGhost())
        m_RemoteDriver.FixedUpdateRemote();
    else
        m_Computer.FixedUpdateAI();
}

// --- the local car ---

void YxVehicleRemoteController::StartLocal()
{
    m_Drive.SetTouchStateFalse();
    m_Drive.EnableControls(false);
}

void YxVehicleRemoteController::UpdateLocal()
{
    const YxGM& master = *YxGameGlobals::m_ScriptGM;
    if (master.IsPause())
        return;
    m_Input.UpdateUI();
    UpdateBase();
    // Before the start and after the finish, only the input and the base update run.
    if (!master.IsOnGame() || m_Progress->m_IsGoal)
        return;
    m_Progress.UpdateDistanceBase();
    m_Drift.UpdateDriftMufflurEffect();
    if (master.NeedDriftSystem())
    {
        m_DriftGauge.UpdateIncreaseGaugeOnDrifting();
        m_DriftGauge.UpdateDriftGaugeIncrease();
    }
    if (master.NeedRaceItemSystem())
        m_Aim.UpdateSearchTargetBase();
    if (!m_Stops->m_OnStopState && m_SlipStream->m_OnOptionSlipSteam)
        m_SlipStream.UpdateSlipStreamBase();
}

void YxVehicleRemoteController::FixedUpdateLocal()
{
    const YxGM& master = *YxGameGlobals::m_ScriptGM;
    // This gravity also applies to all loose objects in the race.
    engine::Physics::Get().SetGravity(m_Ground->m_GroundedNormal * -9.81f);
    m_Motion.FixedUpdateCommon();
    // Gravity, the common motion update and this base update also run during a pause. Only the
    // driving steps below are skipped.
    FixedUpdateBase();
    if (master.IsPause())
        return;
    if (m_Progress->m_IsGoal || !master.IsOnGameLocal())
    {
        SlowDownAfterRace();
        return;
    }
    // Forces don't move a kinematic body, so the driving steps would have no proper effect.
    if (m_Chassis.Body().IsKinematic())
        return;
    // Input is read first, so the steering help, throttle and drift steps work with this step's
    // values. RememberVelocity comes last, after the steps that can change the velocity.
    m_Input.FixedUpdateInput_M();
    FixedUpdateSteerHelpBase();
    m_Drive.FixedUpdateThrottleBase();
    m_Drive.FixedUpdateSteeringBase();
    m_Drift.FixedUpdateDriftBase();
    m_Motion.FixedInpulseTransformBase();
    m_Drift.CheckDriftState();
    m_Motion.RememberVelocity();
}

void YxVehicleRemoteController::FixedUpdateSteerHelpBase()
{
    // ComputerDriver::StartDriving clears this option, so it has to be set again after a takeover
    // to have an effect here.
    if (IsPlayerTypeAI() && m_Computer->m_OnOptionAutoSteer)
        m_Computer.FixedUpdateAISteerHelpBase();
    else
        YxVehicleBase::FixedUpdateSteerHelpBase();
}

// Lets the car coast for five seconds, then stops it. Cars that are still racing pass through it.
void YxVehicleRemoteController::SlowDownAfterRace()
{
    if (!YxGameGlobals::m_ScriptGM->IsGameState(GameState::NONE))
        m_PassThrough.IgnoreCarsAfterFinish();
    // Tested before the timer advances, so physics goes off one step after the timer has reached
    // 1. With steps of 0.02 seconds, each adds 0.004, which makes about 250 steps.
    if (m_GameEndTimer >= 1)
    {
        m_Stops.EnablePhysics(false);
        m_VehicleSync.StopFollowing();
    }
    // The timer stands still during such a jump, so the car gets its full coasting time after
    // landing.
    if (m_Progress->m_OnJumpTarget)
        return;
    engine::RigidBody& body = m_Chassis.Body();
    m_GameEndTimer += m_Motion->m_FixedDelta / 5;
    // The drag starts from its current value each time, so it approaches 2 faster than the timer
    // rises. At a timer of 0.5, a drag of 1 becomes 1.5 in a single step.
    body.drag = engine::Lerp(body.drag, 2, m_GameEndTimer);
    body.angularDrag = 200;
}

// --- changing the driver ---

void YxVehicleRemoteController::ChangePlayerType(DqPlayerType type)
{
    // Any other type, such as GHOST, changes nothing.
    if (type == DqPlayerType::LOCAL)
        ChangeLocal();
    else if (type == DqPlayerType::REMOTE)
        ChangePlayer();
    else if (type == DqPlayerType::AI)
        ChangeAI();
}

void YxVehicleRemoteController::ChangeAutoAI()
{
    // The player's input is switched off and reset before the computer takes over, so that a held
    // touch or a turned wheel doesn't carry over.
    m_Drive.EnableInputAll(false);
    m_Drive.Straighten();
    m_Drive.SetTouchStateFalse();
    m_Computer.SetFixedLine(3);
    // ComputerDriver::StopDriving sets this distance back to 1.
    m_Planner.SetMinSightDistance(3);
    ChangeAI();
}

void YxVehicleRemoteController::ChangeAI()
{
    // The type is set before the computer starts, because ComputerDriver::IsDriving depends on it.
    m_PlayerType = DqPlayerType::AI;
    SetSimulatedHere(true);
    m_Drift.LeaveStraightLine();
    m_Computer.StartDriving();
}

void YxVehicleRemoteController::ChangePlayer()
{
    m_PlayerType = DqPlayerType::REMOTE;
    SetSimulatedHere(false);
    m_Computer.StopDriving();
    m_Computer.SetFixedLine(0);
}

void YxVehicleRemoteController::ChangeLocal()
{
    // A car given to the computer for the whole race can't be handed back to the player.
    if (m_IsComputerDriven)
        return;
    m_PlayerType = DqPlayerType::LOCAL;
    SetSimulatedHere(true);
    m_Computer.StopDriving();
    m_Input.SetAutoMode(false);
    m_Drive.EnableInputAll(true);
}

void YxVehicleRemoteController::ReplacePlayer()
{
    m_VehicleSync.Close();
    m_RemoteDriver.UpdateBoosterEffect_Remote();    // otherwise a boost's flame would stay
    m_Grip.UpdateStiffness();    // otherwise the car would keep its drifting grip
    // Removes this player's item icons from the ranking.
    for (int item = 0; item < ItemSlots::SlotCount; ++item)
        YxGameGlobals::Hud().SetItemUseIcon(m_PlayerSlot, item, nullptr);
    // A finished car keeps its player type, so the ticks of a remote car still go to RemoteDriver.
    if (!m_Progress->m_IsGoal)
        ChangeAI();
}

void YxVehicleRemoteController::SetSimulatedHere(bool isSimulatedHere)
{
    m_IsLocalSimulate = isSimulatedHere;
    m_PassThrough.IgnoreColliderRefresh();
}

void YxVehicleRemoteController::CheckAutoDriveState()
{
    auto* const local = dynamic_cast<YxVehicleRemoteController*>(YxGameGlobals::GetVehicleLOCAL());
    // The flag is read from this car, but the local car is the one that changes. If both are the
    // same car, StartAI clears the flag, so a second call does nothing.
    if (m_Computer->m_bUseAutoMode && local)
        local->ChangeAutoAI();
}

void YxVehicleRemoteController::OnNETReveiveLapTimeAI(int slot, int lap)
{
    const YxVehicleBase* const car = YxGameGlobals::m_ScriptGM->GetVehicleFromPlayerSlotID(slot);
    if (!car || car->m_PlayerType != DqPlayerType::AI)
        return;
    const int driven = car->m_Progress->m_CurrentLap;
    YxLog::Error(YxLog::E_Category::None, "Receive Lap Time AI - ", lap, " Current Lap - ", driven);
    // If lap 1 is confirmed while the car is on lap 3, the result is 2. If lap 3 is confirmed on
    // lap 3, it is 3. The result is stored in this object, not in the car from `slot`.
    m_ReveiveLap = lap < driven ? lap + 1 : lap;
    YxLog::Nor("Receive Lap Time - ", lap);
}
}    // namespace game
