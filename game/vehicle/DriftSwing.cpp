/*
 * Runs the drift of a computer-driven car and turns the visible body of a car into and out of a
 * drift. DriftStart asks for a drift, DriftInAI begins it once the car can, and DriftOut ends it;
 * the stage is kept in the car's shared m_DriftTransition. FixedUpdateDriftBase_M follows that
 * stage with its timers and the player's steering. Swing sets the target angles, and
 * FixedUpdateDriftActionBase_M moves the body towards them step by step, so it has to run in each
 * physics step for a swing to finish.
 */
#include "game/vehicle/DriftSwing.h"

#include "engine/physics/RigidBody.h"
#include "game/context/YxGameGlobals.h"
#include "game/vehicle/YxVehicleBase.h"

namespace game
{
DESCRIBE(DriftSwing, m_bUseControlModeDifficult, CoroutineDriftStart)

namespace
{
constexpr float m_DriftActionDefaultAngle = 30;               // degrees in a drift
constexpr float m_DriftActionDefaultAngle_AI = 35;            // at its beginning
constexpr float m_DriftActionJumpHeight = 0.25f;              // metres of the hop
constexpr float m_DriftActionSpeedDecreaseOnActionKPS = 2;    // km/h that a swing costs
}    // namespace

// --- the computer driver's drift ---

engine::Routine DriftSwing::CoroutineDriftStart(float delay)
{
    // The conditions are tested after the wait, so a car that has slowed down by then starts no
    // drift.
    co_await engine::Seconds(delay);
    DriftStart();
}

void DriftSwing::DriftStart()
{
    Drift& drift = m_Car.m_Drift;
    // This only makes the request. A drift that is requested, running or ending isn't disturbed,
    // because the stage must be NONE.
    if (!m_Car.m_HeldItems.m_OnItemEffectDragonRush &&
        drift.m_DriftTransition == DRIFT_STATE::NONE &&
        m_Car.m_Motion.m_fVelocityMag > drift.m_DriftActionCapableSpeedMPS)
        drift.m_DriftTransition = DRIFT_STATE::DRIFT_START;
}

void DriftSwing::DriftInAI(bool isLeft)
{
    Drift& drift = m_Car.m_Drift;
    const Ground& ground = m_Car.m_Ground;
    // Needs a wheel on the ground both at the front and at the rear. A request made in the air
    // isn't dropped here, so it can still succeed after the landing.
    if (m_Car.m_HeldItems.m_OnItemEffectDragonRush || m_Car.m_SlowDowns.m_OnSlowDownState ||
        m_Car.m_SlowDowns.m_OnStopState || ground.m_NumOfGroundedFront == 0 ||
        ground.m_NumOfGroundedRear == 0)
        return;
    // A car that has become too slow loses its request and has to ask again through DriftStart.
    if (m_Car.m_Motion.m_fVelocityMag < drift.m_DriftActionCapableSpeedMPS)
    {
        drift.m_DriftTransition = DRIFT_STATE::NONE;
        return;
    }
    if (drift.m_DriftTransition != DRIFT_STATE::DRIFT_START)
        return;

    const Road& road = m_Car.m_Road;
    // The road can overrule the driver: a forced left area wins over everything, and a forced
    // right area turns a wish for left into right.
    const bool toLeft = road.m_bOnForceLeftDriftArea || (isLeft && !road.m_bOnForceRightDriftArea);
    drift.m_DriftDirection = toLeft ? DRIFT_DIRECTION::DRIFT_LEFT : DRIFT_DIRECTION::DRIFT_RIGHT;
    drift.m_DriftDashBoostLevel = -1;
    drift.m_OnDriftState = true;
    m_Car.Notify(YxVehicleEvent::Type::DRIFT_ON);
    // DecreaseDriftGaugeAccumTemp works on this copy, so it has to start from the gauge at the
    // beginning of the drift.
    m_Car.m_DriftGauge.m_DriftGaugeAccumTemp = m_Car.m_DriftGauge.m_DriftGaugeAccum;

    const float side = toLeft ? -1 : 1;
    m_bDriftStartAtStraightRoad = drift.m_OnStraightLine;
    m_OnDriftActionJump = true;
    // On a straight line the body makes its hop without turning. Otherwise the two angles add up
    // to the default: to the left with a default of 30 they are -35 and 5, together -30.
    if (m_bDriftStartAtStraightRoad)
        Swing(0, 0);
    else
        Swing(side * m_DriftActionDefaultAngle_AI,
              side * (m_BodyGraphicDefaultAngle - m_DriftActionDefaultAngle_AI));
    // From here on, further calls return at the test for DRIFT_START, so the drift begins once.
    drift.m_DriftTransition = DRIFT_STATE::DRIFT_IN;
}

void DriftSwing::DriftOut()
{
    Drift& drift = m_Car.m_Drift;
    // Swings back from whatever angle the body has reached, even if the swing into the drift isn't
    // finished.
    Swing(0, 0);
    drift.m_OnStraightLine = false;
    m_Car.Notify(YxVehicleEvent::Type::DRIFT_OFF);
    drift.m_DriftTransition = DRIFT_STATE::DRIFT_OUT;
    drift.m_ElapsedDriftAfterTime = 0;
    // A run still under way is stopped first, so that two of them never end the same drift.
    m_Car.Stop(&Drift::CoroutineDriftOut);
    m_Car.Start(&Drift::CoroutineDriftOut);
    m_Car.m_SlipForce.m_fSideForceOnSlipArea = 0;
}

void DriftSwing::UpdateDriftSlipBase_AI()
{
    m_Car.m_Drift.RaiseLevel();
}

void DriftSwing::FixedUpdateDriftBase_M()
{
    Drift& drift = m_Car.m_Drift;
    const float step = m_Car.m_Motion.m_FixedDelta;
    if (m_Car.m_HeldItems.m_OnItemEffectDragonRush)
        return;
    if (drift.m_DriftTransition == DRIFT_STATE::NONE)
    {
        constexpr float BodySettles = 0.5f;
        drift.m_OnDriftState = false;
        // The body is straightened only after half a second without a drift, which leaves time for
        // the swing back.
        if (drift.m_ElapsedDriftAfterTime > BodySettles)
        {
            drift.m_DriftDashBoostLevel = -1;
            drift.m_ElapsedDriftControlTime = 0;
            if (m_DriftActionCurrentAngle != 0)
                TurnBody(0);
            m_BodyGraphicCurrentAngle = 0;
        }
        drift.m_ElapsedDriftAfterTime += step;
    }
    else if (drift.m_DriftTransition == DRIFT_STATE::DRIFT_IN)
    {
        // The reset returns at once, so the time of the ended drift doesn't grow and its steering
        // isn't changed any more.
        if (m_Car.m_Motion.m_fVelocityMag < drift.m_DriftActionCapableSpeedMPS)
        {
            drift.ResetDrift();
            return;
        }
        drift.m_ElapsedDriftControlTime += step;
        if (m_Car.IsPlayerTypeLocal())
            SteerRealistically();
    }
}

// Counter-steering does less in a drift, and still less for those who chose the difficult controls.
void DriftSwing::SteerRealistically()
{
    // A reference, so the changes below go straight into the car's steering.
    float& steer = m_Car.m_Drive.m_CurrentSteer;
    const bool isLeft = m_Car.m_Drift.m_DriftDirection == DRIFT_DIRECTION::DRIFT_LEFT;
    const bool isRight = m_Car.m_Drift.m_DriftDirection == DRIFT_DIRECTION::DRIFT_RIGHT;
    const bool steersAgainst = (isLeft && steer > 0) || (isRight && steer < 0);
    if (m_bUseControlModeDifficult)
    {
        if (m_Car.m_Road.m_bOnSlipArea)
            DriftSlip();
        // Pulls the steering towards its full lock on the same side, so steersAgainst still holds
        // afterwards. In a left drift 0.5 becomes 0.5 + 0.5 * 0.35 = 0.675, and the factor below
        // makes it 0.405. With the normal controls 0.5 becomes 0.4.
        if (steersAgainst)
            steer = engine::Lerp(steer, isLeft ? 1.0f : -1.0f, 0.35f);
    }
    if (steersAgainst)
        steer *= m_bUseControlModeDifficult ? 0.6f : 0.8f;
}

void DriftSwing::DriftSlip()
{
    constexpr float m_fStandardSpeedKPH = 150;
    m_Car.m_Grip.SetStiffnessSideway(m_Car.m_SlipForce.m_fStiffnessDriftingOnSlipArea);
    // The turning force grows with the speed up to 150 km/h: 100 km/h gives 100, and 200 km/h
    // gives 150.
    const float torque = std::min(m_Car.m_Drive.m_CurrentSpeedPerHour, m_fStandardSpeedKPH);
    const DRIFT_DIRECTION direction = m_Car.m_Drift.m_DriftDirection;
    if (direction != DRIFT_DIRECTION::NONE)
        m_Car.m_Chassis.Body().AddTorque(
            m_Car.Object().UpDirection() *
            (direction == DRIFT_DIRECTION::DRIFT_LEFT ? torque : -torque));
}

// --- the swing of the visible body ---

void DriftSwing::BeginDrift()
{
    m_DriftActionElapsed = 0;
    m_bDriftStartAtStraightRoad = m_Car.m_Drift.m_OnStraightLine;
}

void DriftSwing::Settle()
{
    m_OnDriftAction = false;
    m_DriftActionElapsed = 0;
    m_DriftActionTargetAngle_AI = 0;
    // Both start angles take the present pose, so the next swing doesn't jump.
    m_DriftActionStartAngle = m_DriftActionCurrentAngle;
    m_BodyGraphicTargetAngle_AI = 0;
    m_BodyGraphicStartAngle = m_BodyGraphicCurrentAngle;
    // The end of a swing sets this flag, and while it is set FixedUpdateDriftActionBase_M begins
    // no swing by itself. Without this line a later drift would get none from there.
    m_bUseAdditionalRotation = false;
}

// Begins at the current angles, so a swing may replace one that is half done without a visible
// jump.
void DriftSwing::Swing(float targetAngle, float bodyTargetAngle)
{
    m_OnDriftAction = true;
    m_DriftActionElapsed = 0;
    m_DriftActionStartAngle = m_DriftActionCurrentAngle;
    m_DriftActionTargetAngle_AI = targetAngle;
    m_BodyGraphicStartAngle = m_BodyGraphicCurrentAngle;
    m_BodyGraphicTargetAngle_AI = bodyTargetAngle;
}

void DriftSwing::FixedUpdateDriftActionBase_M()
{
    const Drift& drift = m_Car.m_Drift;
    const bool isLeft = drift.m_DriftDirection == DRIFT_DIRECTION::DRIFT_LEFT;
    const float angle = isLeft ? -m_DriftActionDefaultAngle : m_DriftActionDefaultAngle;
    if (!m_OnDriftAction)
    {
        // Begins a swing for a drift that hasn't had one, unless the body already stands at the
        // drift angle.
        if (drift.m_DriftTransition != DRIFT_STATE::DRIFT_IN ||
            m_DriftActionCurrentAngle == angle || m_bUseAdditionalRotation)
            return;
        Swing(angle, isLeft ? m_DriftActionDefaultAngle - m_BodyGraphicDefaultAngle
                            : m_BodyGraphicDefaultAngle - m_DriftActionDefaultAngle_AI);
    }

    // The part of the swing that one step covers. With 0.2875 s and a step of 0.02 s it is about
    // 0.07, so 14 steps move the body and the 15th ends the swing.
    const float share = m_Car.m_Motion.m_FixedDelta / m_fTimeToTargetAngle;
    m_DriftActionElapsed += share;
    engine::SceneObject* const body = m_Car.m_Chassis.m_MainRoot.Get();
    if (m_DriftActionElapsed <= 1)
    {
        m_BodyGraphicCurrentAngle = engine::Lerp(m_BodyGraphicStartAngle,
                                                 m_BodyGraphicTargetAngle_AI, m_DriftActionElapsed);
        if (m_OnDriftActionJump && body)
        {
            // Up in the first half and down in the second. With the same step, seven steps raise
            // the body by about 0.12 m and seven lower it again.
            const float rise =
                share * m_DriftActionJumpHeight * (m_DriftActionElapsed < 0.5f ? 1 : -1);
            body->SetLocalPosition(body->LocalPosition() + engine::Up * rise);
        }
        TurnBody(engine::Lerp(m_DriftActionStartAngle, m_DriftActionTargetAngle_AI,
                              m_DriftActionElapsed));
        return;
    }

    m_bUseAdditionalRotation = true;
    m_OnDriftAction = false;
    m_OnDriftActionJump = false;
    m_BodyGraphicCurrentAngle = m_BodyGraphicTargetAngle_AI;
    TurnBody(m_DriftActionTargetAngle_AI);
    // The hop adds up small steps that needn't cancel out, so the body is put back exactly at its
    // resting place.
    if (body)
        body->SetLocalPosition(m_Car.m_Chassis.m_LocalPosMainRoot);
    const glm::vec3 velocity = m_Car.Velocity();
    // Paid at the end of each swing, so turning into a drift and turning back out both cost speed.
    m_Car.SetVelocity(velocity - engine::Normalise(velocity) *
                                     (m_DriftActionSpeedDecreaseOnActionKPS * KilometresPerHour));
}

void DriftSwing::TurnBody(float angle)
{
    // The angle is stored even without a visible body, so the swing goes on and ends as usual.
    m_DriftActionCurrentAngle = angle;
    if (m_Car.m_Chassis.m_MainRoot)
        m_Car.m_Chassis.m_MainRoot->SetLocalEuler({0, angle, 0});
}
}    // namespace game
