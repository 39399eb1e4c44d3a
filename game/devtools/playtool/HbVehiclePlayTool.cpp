/*
 * Runs a reduced physics step for a kart that nobody steers, and turns button presses into boosts
 * and drifts. OnStart prepares the body and then lets PhysicsStep begin, which handles steering
 * first and adds throttle, drift and impulse only while the kart is on the ground. The button
 * methods change the gauge or the drift state, or start routines, and StepDrift picks up the drift
 * state in a later step.
 */
#include "game/devtools/playtool/HbVehiclePlayTool.h"

#include "engine/physics/BoxCollider.h"
#include "engine/physics/RigidBody.h"
#include "game/context/YxGM.h"
#include "game/context/YxGameGlobals.h"

namespace game
{
DESCRIBE(HbVehiclePlayTool, CoroutineToolActivateGaugeBooster, ToolCoroutineDriftOut)

// --- set-up ---

void HbVehiclePlayTool::SetupStructure()
{
    // Only a model whose collision node has no collider gets this box. It is added before the base
    // class's set-up, so that it is there when that runs.
    if (engine::SceneObject* const collisionObject = Object().FindBelow("Collision");
        collisionObject && !collisionObject->Get<engine::Collider>())
    {
        engine::BoxCollider& box = collisionObject->Add<engine::BoxCollider>();
        box.centre = {0, 0.5263f, 0.03016f};
        box.size = {1.09938f, 0.6964f, 1.89f};
    }
    Super::SetupStructure();
    m_Chassis.Body().keepsHeight = true;
}

void HbVehiclePlayTool::OnStart()
{
    SetUp();
    m_Chassis.RefreshWheelData();

    engine::RigidBody& body = m_Chassis.Body();
    // The body keeps its height, as set in SetupStructure, so gravity has nothing to do.
    body.useGravity = false;
    body.angularDrag = 0.1f;
    // Continuous detection keeps a fast body from passing through thin obstacles between two
    // steps. It costs more, so only karts simulated here use it.
    body.collisionMode = IsLocalSimulate() ? engine::CollisionMode::ContinuousDynamic
                                           : engine::CollisionMode::Discrete;
    if (IsVehicleLocal())
        YxGameGlobals::Camera().SetTargetVehicle(*this);
    // Set last, since PhysicsStep must not touch a kart whose set-up is incomplete.
    m_HasStarted = true;
}

// --- each step ---

void HbVehiclePlayTool::PhysicsStep(float seconds)
{
    const YxGM* const master = YxGameGlobals::m_ScriptGM.Get();
    if (!m_HasStarted || !master || !IsLocalSimulate() || master->IsPause())
        return;
    m_Motion.FixedUpdateDeltaTimeBase(seconds);
    m_Motion.FixedUpdateCommon();
    FixedUpdateBase();
    // The calls above also run before the game has started; steering, throttle and drift wait for
    // it.
    if (!master->IsOnGameLocal() || m_Chassis.Body().IsKinematic())
        return;
    m_Drive.FixedUpdateSteeringBase();
    FixedUpdateSteerHelpBase();
    if (m_Ground->m_OnFlyState || !m_Ground->m_IsWheelGroundedAll)
        return;
    m_Drive.FixedUpdateThrottleBase();
    StepDrift();
    m_Motion.FixedInpulseTransformBase();
    // Tyres have no grip here, so a drift's sideways push would carry the kart into the fence.
    SetVelocity(engine::ProjectOnPlane(Velocity(), Object().RightDirection()));
    // Must follow the projection, so that the remembered velocity has no sideways part.
    m_Motion.RememberVelocity();
}

void HbVehiclePlayTool::FixedUpdateWheelGroundedBase()
{
    m_Ground.CountAsGrounded();
    // The rest is for the landing only, when the kart was still flying before. It keeps a quarter
    // of the spin and steering: a steer of 0.8 becomes 0.2.
    if (!m_Ground->m_OnFlyStateOld || !IsLocalSimulate())
        return;
    m_Chassis.Body().SetAngularVelocity(m_Chassis.Body().AngularVelocity() * 0.25f);
    m_Drive.Steer(m_Drive->m_CurrentSteer * 0.25f);
}

// Starts the drift and swings the body. In a race, ComputerDriver does this for its karts.
void HbVehiclePlayTool::StepDrift()
{
    if (m_Drift->m_DriftTransition == DRIFT_STATE::DRIFT_START)
        m_Drift.DriftInAI(false);
    m_DriftSwing.FixedUpdateDriftActionBase_M();
    m_Drift.FixedUpdateDriftBase_M();
}

// --- boosts ---

void HbVehiclePlayTool::ToolOnInitialGaugeComplete(float fill)
{
    // Fill takes a change, not a target. To reach 0.7 from 0.3 it is given 0.4, and to go back
    // from 1 to 0.4 it is given -0.6.
    m_DriftGauge.Fill(fill - m_DriftGauge->m_DriftGaugeAccum);
    m_DriftGauge.CalcDriftGaugeLevel(false, false);
}

engine::Routine HbVehiclePlayTool::CoroutineToolActivateGaugeBooster()
{
    constexpr float m_ConstBoostSpeedUpRatio = 70;    // km/h per second
    // Sent before the level is checked, so the event goes out even if no boost follows.
    Notify(YxVehicleEvent::Type::BOOST_START);
    const int level = m_DriftGauge->m_DriftGaugeLevel;
    if (level < 1 || level > 3)
        co_return;
    // A copy, so that the changes below don't add up in the table. Levels 1 to 3 use entries 0 to
    // 2.
    Booster booster = m_GaugeBooster->m_GaugeBooster[level - 1];
    booster.accel = m_ConstBoostSpeedUpRatio;
    booster.duration +=
        m_Performance->m_SkillBoosterDurationAddMAX * m_Performance->m_SkillBoosterDurationAddRatio;
    // Levels 2 and 3 both set the active level 3, whereas the boost request below keeps the real
    // level.
    m_DriftGauge.SetActiveBoostLevel(level == 1 ? 1 : 3);
    m_Boosts.CoroutineSpeedUp(booster.Request(BOOST::GAUGE, level));
}

// --- the drift ---

void HbVehiclePlayTool::ToolOnDriftRightPress(bool isPressed)
{
    if (!isPressed || !IsVehicleLocal())
        return;
    const DRIFT_STATE state = m_Drift->m_DriftTransition;
    // A press during a drift ends it, but is ignored while the body is still swinging. A press
    // before the drift has properly begun cancels it.
    if (state == DRIFT_STATE::DRIFT_IN && !m_DriftSwing.IsSwinging())
        ToolDriftOut();
    else if (state == DRIFT_STATE::DRIFT_START)
        m_Drift.CancelStart();
    else if (state == DRIFT_STATE::NONE)
    {
        // The end of the previous drift may still be running and would otherwise end the new one.
        Stop(&Drift::CoroutineDriftOut);
        m_Drift.DriftStart();
    }
}

void HbVehiclePlayTool::ToolDriftOut()
{
    m_Drift.SwingOut();
    // The delay leaves time for the swing out. Restart begins it anew, so that repeated calls end
    // the drift only once.
    Restart(&HbVehiclePlayTool::ToolCoroutineDriftOut, 0.35f);
}

// Ends the drift. If the drift has earned a boost, the running boost is cancelled first.
engine::Routine HbVehiclePlayTool::ToolCoroutineDriftOut(float delay)
{
    co_await engine::Seconds(delay);
    if (m_Drift->m_DriftDashBoostLevel >= 1)
        m_Boosts.CancelSpeedUp();
    const YxGM* const master = YxGameGlobals::m_ScriptGM.Get();
    // Without a race master, false is passed.
    Restart(&Drift::CoroutineDriftOut, master && master->NeedDriftSystem());
}
}    // namespace game
