/*
 * Turns the steering value and the car's tuning into pushes, rotations and velocity changes.
 * FixedUpdateSpeedBase refreshes the speed and the top speed, from which FixedUpdateThrottleBase
 * derives an acceleration that shrinks to zero at the top speed, so the speed has to be updated
 * first or the throttle works with old values. FixedUpdateSteeringBase picks one way of turning
 * from the car's state: gliding, drifting, flying or on the ground. FixedUpdateSteerHelpBase
 * modifies m_CurrentSteer, which the steering then reads.
 */
#include "game/vehicle/driving/Drive.h"

#include "engine/input/Input.h"
#include "engine/physics/RigidBody.h"
#include "game/context/YxGameGlobals.h"
#include "game/core/logs/YxLog.h"
#include "game/core/motion/Speed.h"
#include "game/data/tables/tagCarPartsInfo.h"
#include "game/vehicle/YxVehicleBase.h"

namespace game
{
DESCRIBE(Drive)

namespace
{
// More handling gives a smaller result, and so a faster turn: 20 gives 2, and anything from 52 up
// gives the minimum of 0.4. The results are used in divisors, so they must stay above zero.
float TurnTime(float handling)
{
    return engine::Clamp(3 - 0.05f * engine::Clamp(handling, 0.0f, 60.0f), 0.4f, 10.0f);
}
}    // namespace

void Drive::Tune(const tagCarPartsInfo& part)
{
    const float equipment = m_Car.m_EquipItem.GetMainEquipEffectVal(eEquipEffect::DRIFT);
    // The equipment bonus is added before clamping, so it can't lift the handling above 20: 15
    // plus 8 still gives 20.
    m_Handler = engine::Clamp(float(part.i_handling) + equipment, 0.0f, 20.0f);
    m_DBRotForceEqual = TurnTime(part.f_drift_handling);
    m_DBRotForceUnEqual = TurnTime(part.f_drift_handlingReturn);
    m_DBRotForceNONE = TurnTime(part.f_drift_handlingNone);
}

void Drive::ApplyMaxSpeed(float kilometresPerHour)
{
    // The current limits are set along with the defaults, so the throttle sees the new top speed
    // even before the next FixedUpdateSpeedBase, which adds the boosts again.
    m_MaxSpeedPerHourDefault = m_CurrentMaxSpeedPerHour = kilometresPerHour;
    m_MaxSpeedMPSDefault = m_CurrentMaxSpeedPerSecond = KMHToMPS(kilometresPerHour);
}

void Drive::EnableControls(bool enable)
{
    EnableInputAll(enable);
    EnableSteer(enable);
    EnableThrottle(enable);
}

void Drive::SetRacing(bool isRacing)
{
    EnableControls(isRacing);
    // Cleared on starting as well as on stopping, so that steering left over from before doesn't
    // turn the car.
    m_CurrentThrottle = 0;
    m_CurrentSteer = 0;
    m_OnDriving = isRacing;
    m_OnAccel = isRacing;
}

bool Drive::IsSteeringHeld() const
{
    const engine::Input& input = engine::Input::Get();
    return m_TouchState[0] || m_TouchState[1] || input.IsHeld(engine::Key::Left) ||
           input.IsHeld(engine::Key::Right);
}

void Drive::FixedUpdateSpeedBase()
{
    const EffectFlags& zone = m_Car.m_Effects;
    m_CurrentSpeedPerSecond = m_Car.m_Motion->m_fVelocityMag;
    m_CurrentSpeedPerHour = MPSToKPH(m_CurrentSpeedPerSecond);

    // A forced top speed takes precedence over a speed limit, which can only lower the top speed.
    if (zone.m_bOnForcedMaxSpeedZone)
        m_CurrentMaxSpeedPerHour = zone.m_fForcedMaxSpeed;
    else if (zone.m_bOnLimitedMaxSpeedZone)
        m_CurrentMaxSpeedPerHour = std::min(m_MaxSpeedPerHourDefault, zone.m_fLimitedMaxSpeed);
    else
        m_CurrentMaxSpeedPerHour = m_MaxSpeedPerHourDefault;
    // The boost is in m/s and is added after the zones are applied, so a boosted car can exceed a
    // forced or limited top speed.
    m_CurrentMaxSpeedPerSecond =
        KMHToMPS(m_CurrentMaxSpeedPerHour) + m_Car.m_Boosts->m_CurrentMaxSpeedIncrease;

    if (m_Car.IsVehicleLocal() && m_Car.m_CarPartsInfo)
    {
        const tagCarPartsInfo& part = *m_Car.m_CarPartsInfo;
        // The wind thresholds are compared with 1.5 times the real speed, so 100 km/h counts as
        // 150.
        const float displayedSpeed = m_CurrentSpeedPerHour * 1.5f;
        const int wind = displayedSpeed < part.f_wind_effect_1tear_speed ? 0
                         : displayedSpeed > part.f_wind_effect_1tear_speed &&
                                 displayedSpeed < part.f_wind_effect_2tear_speed
                             ? 1
                         : displayedSpeed > part.f_wind_effect_2tear_speed &&
                                 displayedSpeed < part.f_wind_effect_3tear_speed
                             ? 2
                             : 3;
        YxGameGlobals::Camera().SettingWindEffectForCurrentSpeed(wind);
    }
}

// --- throttle ---

void Drive::FixedUpdateThrottleBase()
{
    const Ground& ground = m_Car.m_Ground;
    // A paragliding car gets its push from Glide instead. A flying car is still accelerated while
    // the short ray finds road below it.
    if (m_Car.m_Progress->m_OnJumpTarget || ground->m_OnParaglidingState != eParagliding::NONE ||
        (ground->m_OnFlyState && !ground->m_IsGroundHitSuccess))
        return;

    float gain = m_Car.m_Boosts->m_AddAccelVal;
    if (gain < 0 && m_CurrentSpeedPerHour <= m_ConstMinDecreaseSpeed)
        gain = 0;
    // At 30 of 40 m/s the ratio is 0.25; at 60 it is -0.5, which turns the push into braking. A
    // top speed of zero gives -1, which avoids the division and brakes fully.
    m_fCurrentSpeedRatio =
        m_CurrentMaxSpeedPerSecond > 0
            ? engine::Clamp(1 - m_CurrentSpeedPerSecond / m_CurrentMaxSpeedPerSecond, -1.0f, 1.0f)
            : -1;
    m_fCurrentAccelMPS = m_fCurrentSpeedRatio * (gain + m_Car.m_Performance->m_fStatAccelMPS);
    if (m_Car.m_Drift->m_OnDriftState)
        ThrottleInDrift(m_fCurrentAccelMPS);
    else
        m_Car.Push(m_Car.m_Motion->m_vForwardNor * m_fCurrentAccelMPS);
}

// Pushes a drifting car forward, and outward in the direction of its slide. Above the speed
// m_ThrDriftMgnSpeed, only pushes it outward.
void Drive::ThrottleInDrift(float acceleration)
{
    const Motion& motion = m_Car.m_Motion;
    const DRIFT_DIRECTION first = m_Car.m_Drift->m_DriftDirectionFirst;
    // In a left drift the car slides to its right, so outward is the right-hand side. Without a
    // first direction there is no outward push.
    const float side = first == DRIFT_DIRECTION::DRIFT_LEFT    ? 1
                       : first == DRIFT_DIRECTION::DRIFT_RIGHT ? -1
                                                               : 0;
    const glm::vec3 outward = m_Car.Object().RightDirection() * side;
    if (motion->m_fVelocityMag > m_ThrDriftMgnSpeed)
    {
        m_Car.Push(outward);
        return;
    }
    // With an acceleration of 10, 31.7 is missing to the threshold of 41.666. A slide of 0.5 then
    // adds 0.5 * 31.7 * 0.75, for a forward push of about 21.9. A slide below 0.25 adds nothing.
    const float missing =
        acceleration > m_ThrDriftMgnSpeed ? 0 : std::abs(m_ThrDriftMgnSpeed - acceleration);
    const float slide = motion->m_fSinDecelerationRatio;
    const float sideways = m_ThrDriftMgnSpeed * m_fCurrentSpeedRatio;
    const float forward =
        std::min(acceleration, m_ThrDriftMgnSpeed) + (slide < 0.25f ? 0 : slide) * missing * 0.75f;
    m_Car.Push(motion->m_vForwardNor * forward + outward * sideways * 1.3f * slide);
}

// --- steering ---

void Drive::FixedUpdateSteeringBase()
{
    // Gliding takes precedence over drifting. Both run even without steering, because they also
    // change the velocity.
    if (m_Car.m_Ground->m_OnParaglidingState != eParagliding::NONE)
        Glide();
    else if (m_Car.m_Drift->m_OnDriftState)
        SteerInDrift();
    else if (m_CurrentSteer != 0)
        m_Car.m_Ground->m_OnFlyState ? SteerInFlight() : SteerOnGround();
}

void Drive::SteerOnGround()
{
    // With a handling of 10 and full steering, the car turns 60 degrees per second, or 1.2 degrees
    // in a step of 0.02 s.
    const float degrees = (m_Handler + 50) * m_Car.m_Motion->m_FixedDelta * m_CurrentSteer;
    m_Car.Rotate(degrees, m_Car.m_Ground->m_GroundedNormal);
}

void Drive::SteerInFlight()
{
    const float step = m_Car.m_Motion->m_FixedDelta;
    const glm::quat rotation =
        engine::AngleAxis(m_CurrentSteer * 25, m_Car.m_Ground->m_VehicleUpNor);
    engine::SceneObject& car = m_Car.Object();
    car.SetRotation(engine::Slerp(car.Rotation(), car.Rotation() * rotation, step));
    // The velocity follows the turn at only a fifth of the rate of the body, so a flying car
    // mostly keeps its course.
    m_Car.SetVelocity(engine::Lerp(m_Car.Velocity(), rotation * m_Car.Velocity(), step * 0.2f));
}

void Drive::Glide()
{
    constexpr float GlideSpeedLimit = 130;      // km/h
    constexpr float ReducedGlideSpeed = 128;    // km/h
    constexpr float GlideAcceleration = 120;    // km/h per second
    const Motion& motion = m_Car.m_Motion;
    const float step = motion->m_FixedDelta;
    engine::SceneObject& car = m_Car.Object();
    // Scales the turn below: at 0.5, full steering aims 12.5 degrees to the side, and from 1 on,
    // 25.
    m_fFlyDrivingTimer = std::min(1.0f, m_fFlyDrivingTimer + step);

    const bool isGliding = m_Car.m_Ground->m_OnParaglidingState == eParagliding::Go;
    // Tilts the glide down by an eighth of the ground's normal, about 7 degrees over level ground
    // when the car is level.
    const glm::vec3 glideDirection =
        engine::Normalise(car.ForwardDirection() - m_Car.m_Ground->m_GroundedNormal * 0.125f);
    if (isGliding)
    {
        if (m_CurrentSpeedPerHour > GlideSpeedLimit)
            m_Car.SetVelocity(engine::Lerp(
                m_Car.Velocity(), motion->m_vVelocityDirectNor * KMHToMPS(ReducedGlideSpeed),
                step * 20));
        m_Car.Push(glideDirection * KMHToMPS(GlideAcceleration));
    }
    if (m_CurrentSteer != 0)
    {
        const glm::quat rotation = engine::AngleAxis(m_fFlyDrivingTimer * 25 * m_CurrentSteer,
                                                     m_Car.m_Ground->m_VehicleUpNor);
        car.SetRotation(engine::Slerp(car.Rotation(), car.Rotation() * rotation, step));
    }
    if (isGliding)
        m_Car.SetVelocity(
            engine::Lerp(m_Car.Velocity(), glideDirection * motion->m_fVelocityMag, step * 2));
}

// Turns the velocity gradually toward the car's heading. Steering turns the heading away from the
// velocity, or back toward it.
void Drive::SteerInDrift()
{
    const Drift& drift = m_Car.m_Drift;
    const Motion& motion = m_Car.m_Motion;
    if (m_Car.m_Drift.TakeFirstDirection())
        YxLog::Nor("@@m_DriftDirectionFirst : ", engine::EnumName(drift->m_DriftDirectionFirst));
    // A new direction starts its turn from the beginning; with the old timer, the car would jump
    // far toward the new heading.
    if (drift->m_DriftDirection != drift->m_DriftDirectionOld)
        VelocityRotTimer = 0;
    if (motion->m_fVelocityMag > drift->c_fLimitDriftMag)
        m_CheckMinDriftSpeed = true;

    const bool holdsDirection = drift->m_DriftDirectionFirst != DRIFT_DIRECTION::NONE &&
                                drift->m_DriftDirectionFirst == drift->m_DriftDirection;
    // Until m_OnDriftStart is set, a changed direction still counts as turning away.
    const bool turnsBack = !holdsDirection && drift->m_OnDriftStart;
    // In a step of 0.02 s, follow is 0.01, or 0.0015 when turning back, and the sine makes that
    // 0.016 or 0.0024. The velocity thus follows the heading far more slowly while the car turns
    // back.
    const float follow = motion->m_FixedDelta * (turnsBack ? 0.075f : 0.5f);
    // Other devices may send any number as a direction.
    const bool isKnownDirection = drift->m_DriftDirection >= DRIFT_DIRECTION::NONE &&
                                  drift->m_DriftDirection <= DRIFT_DIRECTION::DRIFT_RIGHT;
    if (turnsBack && !isKnownDirection)
        YxLog::Err("오류! 예외 종류");
    else
        m_Car.SetVelocity(
            engine::Lerp(motion->m_vVelocityDirect, motion->m_vForwardNor * motion->m_fVelocityMag,
                         std::sin(glm::radians(engine::Clamp(follow, 0.0f, 1.0f) * 90))));
    // The timer below advances only while steering, so letting go pauses the turn rather than
    // restarting it.
    if (m_CurrentSteer == 0)
        return;
    VelocityRotTimer += motion->m_FixedDelta;
    turnsBack ? TurnBackInDrift(isKnownDirection) : TurnAwayInDrift();
}

void Drive::TurnBackInDrift(bool isKnownDirection)
{
    const float time = m_Car.m_Drift->m_DriftDirection == DRIFT_DIRECTION::NONE
                           ? m_DBRotForceNONE
                           : m_DBRotForceUnEqual;
    // An unknown direction keeps the previous divisor. A tuned value of 2 gives 20, and the
    // default m_DBRotForceFLY doubles that in the air, which slows the turn.
    if (isKnownDirection)
        VelocityRotBack = 10 * time * (m_Car.m_Ground->m_OnFlyState ? m_DBRotForceFLY : 1);
    engine::SceneObject& car = m_Car.Object();
    const glm::quat travelRotation =
        engine::LookRotation(m_Car.m_Motion->m_vVelocityRotDirect, m_Car.m_Ground.Up());
    // Aligning the car with its direction of travel reduces the slip angle. The fraction applies
    // to the rotation that remains, so the turn speeds up as the timer grows.
    car.SetRotation(
        engine::Slerp(car.Rotation(), travelRotation, VelocityRotTimer / VelocityRotBack));
}

void Drive::TurnAwayInDrift()
{
    // In m/s. If the drift has ever been faster than c_fLimitDriftMag, a slower car is accelerated
    // to this speed.
    constexpr float MinSpeed = 13;
    const Motion& motion = m_Car.m_Motion;
    const float step = motion->m_FixedDelta;
    if (m_CheckMinDriftSpeed && motion->m_fVelocityMag < MinSpeed)
        m_Car.SetVelocity(engine::Lerp(motion->m_vVelocityDirect,
                                       motion->m_vVelocityRotDirect * MinSpeed, step * 35));

    VelocityRotBack = m_DBRotForceEqual * 10;
    float fraction =
        std::sin(glm::radians(engine::Clamp(VelocityRotTimer / VelocityRotBack, 0.0f, 1.0f) * 90));
    // On the ground, the turn weakens from a slip angle of 91.7 degrees, and stops at 100.
    const float excessAngle = engine::Clamp(motion->m_fVelocityAngle * 1.2f - 110, 0.0f, 10.0f);
    if (m_Car.m_Ground->m_OnFlyState)
        fraction *= 0.5f;
    else if (excessAngle > 0)
        fraction *= 0.75f * (1 - excessAngle / 10);
    const glm::vec3 up = m_Car.m_Ground.Up();
    // At 0.02 s per step, step * 50 is 1, so full steering aims 120 degrees away from the
    // direction of travel. Because the target isn't measured from the car's heading, holding the
    // button doesn't spin the car round and round.
    const glm::quat steerRotation =
        engine::AngleAxis(m_DBRotForceMaxAngle * step * 50 * m_CurrentSteer, up);
    engine::SceneObject& car = m_Car.Object();
    car.SetRotation(engine::Slerp(
        car.Rotation(), steerRotation * engine::LookRotation(motion->m_vVelocityRotDirect, up),
        fraction));
}

void Drive::FixedUpdateSteerHelpBase()
{
    constexpr float MinSecondsHeld = 0.2f;
    if (m_Car.m_Effects.m_OnItemEffectDragonRush)
        return;
    // Releasing the button restarts the count, so short taps get no help.
    if (m_Car.IsSteerHelpWanted() && IsSteeringHeld())
        m_fSteerHelperTimer += m_Car.m_Motion->m_FixedDelta;
    else
        m_fSteerHelperTimer = 0;
    if (m_fSteerHelperTimer <= MinSecondsHeld)
        return;
    const glm::vec3 target = m_Car.Object().PointToLocal(m_Car.m_Progress->m_vWayNextPos) -
                             m_Car.Object().ForwardDirection();
    // A sideways share of 0.05 gives half the correction, and 0.1 or more gives all of it.
    const float correction = engine::Clamp(engine::Normalise(target).x * 10, -1.0f, 1.0f);
    // Adds to the driver's steering rather than replacing it: at 0.02 s per step, a full
    // correction adds 0.4.
    m_CurrentSteer = engine::Clamp(engine::Lerp(m_CurrentSteer, m_CurrentSteer + correction,
                                                m_Car.m_Motion->m_FixedDelta * 20),
                                   -1.0f, 1.0f);
}
}    // namespace game
