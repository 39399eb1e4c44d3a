// The drift of a computer-driven car. Its driver decides when and in which direction to drift. The
// car keeps its grip, and only its visible body swings sideways.
#include "game/vehicle/drift/Drift.h"

#include "engine/physics/RigidBody.h"
#include "game/vehicle/YxVehicleBase.h"
#include "game/vehicle/tuning/PartsFunc.h"

namespace game
{
// The conditions are checked after the wait, not before it, so a car that slows down or picks up
// an item effect during the delay makes no request.
engine::Routine Drift::CoroutineDriftStart(float delay)
{
    co_await engine::Seconds(delay);
    DriftStart();
}

void Drift::DriftStart()
{
    // This only records a request, which DriftInAI carries out later. Requiring NONE keeps a
    // running drift from being restarted. With the default minimum, the car must be faster than
    // 5.555 m/s, about 20 km/h.
    if (!m_Car.m_Effects.m_OnItemEffectDragonRush && m_DriftTransition == DRIFT_STATE::NONE &&
        m_Car.m_Motion->m_fVelocityMag > m_DriftActionCapableSpeedMPS)
        m_DriftTransition = DRIFT_STATE::DRIFT_START;
}

void Drift::DriftInAI(bool isLeft)
{
    const Ground& ground = m_Car.m_Ground;
    // These conditions leave a pending request in place, so a later call can still begin the
    // drift. Too low a speed, below, withdraws it.
    if (m_Car.m_Effects.m_OnItemEffectDragonRush || m_Car.m_SlowDowns->m_OnSlowDownState ||
        m_Car.m_Stops->m_OnStopState || ground->m_NumOfGroundedFront == 0 ||
        ground->m_NumOfGroundedRear == 0)
        return;
    if (m_Car.m_Motion->m_fVelocityMag < m_DriftActionCapableSpeedMPS)
    {
        m_DriftTransition = DRIFT_STATE::NONE;
        return;
    }
    if (m_DriftTransition != DRIFT_STATE::DRIFT_START)
        return;

    // A forced area overrides the driver's choice, and the left one wins if both are set. With
    // isLeft true, only a right area without a left one turns the drift to the right.
    const Road& road = m_Car.m_Road;
    const bool toLeft =
        road->m_bOnForceLeftDriftArea || (isLeft && !road->m_bOnForceRightDriftArea);
    m_DriftDirection = toLeft ? DRIFT_DIRECTION::DRIFT_LEFT : DRIFT_DIRECTION::DRIFT_RIGHT;
    m_DriftDashBoostLevel = -1;
    m_OnDriftState = true;
    m_Car.Notify(YxVehicleEvent::Type::DRIFT_ON);
    if (m_Car.m_Performance->m_fOvercomeRatioByPowerMove > 0)
        m_Car.m_Performance.AddToSkillDialogList(PARTS_FUNC::SPEED_POWER_MOVE);
    m_Car.m_DriftGauge.SavePendingGain();
    m_Car.m_DriftSwing.SwingIn(toLeft);
    m_DriftTransition = DRIFT_STATE::DRIFT_IN;
}

// The drift's level is left alone here. Zeroing m_ElapsedDriftAfterTime restarts the half second
// that FixedUpdateDriftBase_M counts once the transition is back to NONE.
void Drift::SwingOut()
{
    m_Car.m_DriftSwing.SwingOut();
    m_OnStraightLine = false;
    m_Car.Notify(YxVehicleEvent::Type::DRIFT_OFF);
    m_DriftTransition = DRIFT_STATE::DRIFT_OUT;
    m_ElapsedDriftAfterTime = 0;
}

void Drift::DriftOut()
{
    SwingOut();
    m_Car.Restart(&Drift::CoroutineDriftOut, true);
    m_Car.m_SlipForce.Release();
}

// Acts on NONE and DRIFT_IN only. A requested drift waits for DriftInAI, and in DRIFT_OUT no timer
// advances here.
void Drift::FixedUpdateDriftBase_M()
{
    const float step = m_Car.m_Motion->m_FixedDelta;
    if (m_Car.m_Effects.m_OnItemEffectDragonRush)
        return;
    if (m_DriftTransition == DRIFT_STATE::NONE)
    {
        constexpr float SecondsUntilBodyRests = 0.5f;
        m_OnDriftState = false;
        // The level and control time of the last drift stay readable for this long, and the body
        // has time to swing back before it is set straight.
        if (m_ElapsedDriftAfterTime > SecondsUntilBodyRests)
        {
            m_DriftDashBoostLevel = -1;
            m_ElapsedDriftControlTime = 0;
            m_Car.m_DriftSwing.StraightenBody();
        }
        m_ElapsedDriftAfterTime += step;
    }
    else if (m_DriftTransition == DRIFT_STATE::DRIFT_IN)
    {
        if (m_Car.m_Motion->m_fVelocityMag < m_DriftActionCapableSpeedMPS)
        {
            ResetDrift();
            return;
        }
        m_ElapsedDriftControlTime += step;
        // The steering changes below apply to the local player's car only; the timer above runs
        // for the others too.
        if (!m_Car.IsPlayerTypeLocal())
            return;
        if (m_bUseControlModeDifficult)
            FixedUpdateRealisticDrift();
        // Countersteering is weaker in a drift.
        if (IsCountersteering())
            m_Car.m_Drive.Steer(m_Car.m_Drive->m_CurrentSteer *
                                (m_bUseControlModeDifficult ? 0.6f : 0.8f));
    }
}

bool Drift::IsCountersteering() const
{
    // Positive steering is to the right, so it counters a left drift. With no steering or no
    // direction, the result is false.
    const float steer = m_Car.m_Drive->m_CurrentSteer;
    return (m_DriftDirection == DRIFT_DIRECTION::DRIFT_LEFT && steer > 0) ||
           (m_DriftDirection == DRIFT_DIRECTION::DRIFT_RIGHT && steer < 0);
}

// Strengthens countersteering, and makes the car slide on slippery ground. Unused in races, because
// nothing sets m_bUseControlModeDifficult.
void Drift::FixedUpdateRealisticDrift()
{
    if (m_Car.m_Road->m_bOnSlipArea)
        DriftSlip();
    const float steer = m_Car.m_Drive->m_CurrentSteer;
    // Moves the steering 35% of the way to full lock on the same side: 0.5 gives 0.675, and -0.5
    // gives -0.675.
    if (IsCountersteering())
        m_Car.m_Drive.Steer(engine::Lerp(steer, steer > 0 ? 1.0f : -1.0f, 0.35f));
}

void Drift::DriftSlip()
{
    constexpr float m_fStandardSpeedKPH = 150;
    m_Car.m_Grip.SetStiffnessSideway(m_Car.m_SlipForce->m_fStiffnessDriftingOnSlipArea);
    // The torque equals the speed in km/h, up to the standard speed: 90 km/h gives 90, and 200
    // km/h gives 150.
    const float torque = std::min(m_Car.m_Drive->m_CurrentSpeedPerHour, m_fStandardSpeedKPH);
    const DRIFT_DIRECTION direction = m_DriftDirection;
    if (direction != DRIFT_DIRECTION::NONE)
        m_Car.m_Chassis.Body().AddTorque(
            m_Car.Object().UpDirection() *
            (direction == DRIFT_DIRECTION::DRIFT_LEFT ? torque : -torque));
}
}    // namespace game
