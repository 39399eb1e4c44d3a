/*
 * Runs the per-frame and per-physics-step updates of a car whose state comes from elsewhere.
 * StartRemote has to come first, because it records the boost state that later updates compare
 * with. UpdateRemote turns changes of that state into events and refreshes wheels and progress,
 * while FixedUpdateRemote applies throttle, steering and drift. Both do nothing while the race is
 * paused.
 */
#include "game/vehicle/remote/RemoteDriver.h"

#include "engine/physics/RigidBody.h"
#include "engine/physics/Wheel.h"
#include "game/context/RaceLayers.h"
#include "game/context/YxGM.h"
#include "game/context/YxGameGlobals.h"
#include "game/vehicle/YxVehicleRemoteController.h"

namespace game
{
RemoteDriver::RemoteDriver(YxVehicleRemoteController& controller)
    : VehicleTopic(controller), m_Controller(controller)
{
}

void RemoteDriver::StartRemote()
{
    // Without this, a boost state that differs from the initial false would be announced as a
    // change on the first update.
    m_OnBoostStatePrev = m_Car.m_Boosts->m_OnBoostState;
    SetUpGhost();
}

// Lets a ghost's wheels pass through other cars.
void RemoteDriver::SetUpGhost()
{
    if (m_Car.m_PlayerType != DqPlayerType::GHOST)
        return;
    for (const Chassis::Wheels& axle :
         {m_Car.m_Chassis.GetForwardWheel(), m_Car.m_Chassis.GetRearWheel()})
        for (const engine::Handle<engine::Wheel>& wheel : axle)
            if (wheel)
                wheel->Object().SetLayer(m_LayerVehicleGhost);
}

void RemoteDriver::UpdateRemote()
{
    const YxGM& master = *YxGameGlobals::m_ScriptGM;
    if (master.IsPause())
        return;
    UpdateBoosterEffect_Remote();
    m_Car.UpdateWheelGraphicsBase();
    if (master.IsOnGame() && !m_Car.m_Progress->m_IsGoal)
        m_Car.m_Progress.UpdateDistanceBase();
}

// The received state doesn't include the kind of boost, so it is guessed from the levels of the
// drift boost and the gauge. Outside a drift, the drift boost's level is -1, and any boost counts
// as a drift boost.
void RemoteDriver::UpdateBoosterEffect_Remote()
{
    using enum YxVehicleEvent::Type;
    const bool boosts = m_Car.m_Boosts->m_OnBoostState;
    // Stores the new state and compares it with the old one in one step, so a boost that lasts
    // many frames is announced once.
    if (boosts == std::exchange(m_OnBoostStatePrev, boosts))
        return;
    // The kind of boost that ends isn't known either, so both end events are sent.
    if (!boosts)
    {
        m_Car.Notify(BOOST_OFF);
        m_Car.Notify(BOOST_EXCELLENT_OFF);
    }
    else if (m_Car.m_Drift->m_DriftDashBoostLevel != 0)
        m_Car.Notify(BOOST_ON, {m_Car.m_DriftGauge->m_DriftGaugeLevel, BOOST::DRIFT});
    else
        m_Car.Notify(BOOST_ON, {0, m_Car.m_DriftGauge->m_DriftGaugeLevel != 0 ? BOOST::GAUGE
                                                                              : BOOST::INSTANT});
}

void RemoteDriver::FixedUpdateRemote()
{
    const YxGM& master = *YxGameGlobals::m_ScriptGM;
    if (master.IsPause())
        return;
    m_Car.m_Motion.FixedUpdateCommon();
    m_Car.FixedUpdateBase();
    // The common updates above still run after the goal and outside the race, but from here on the
    // car is just slowed down. A kinematic or stopped car skips the driving steps below as well.
    if (m_Car.m_Progress->m_IsGoal || !master.IsOnGame())
    {
        m_Controller.SlowDownAfterRace();
        return;
    }
    if (m_Car.m_Chassis.Body().IsKinematic() || m_Car.m_Stops->m_OnStopState)
        return;
    m_Car.m_Drive.FixedUpdateThrottleBase();
    m_Car.m_Drive.FixedUpdateSteeringBase();
    m_Car.m_Motion.FixedInpulseTransformBase();
    m_Car.m_Drift.CheckDriftState();
    m_Car.m_Motion.RememberVelocity();
}

void RemoteDriver::Goal_Remote()
{
    m_Car.RaceEndState();
    YxGameGlobals::m_ScriptGM->GoalCeremony(m_Car);
}
}    // namespace game
