/*
 * Animates the yaw of the car's main root object separately from the car itself. SwingIn and
 * SwingOut only set the start and target angles; FixedUpdateDriftActionBase_M then moves the body
 * a little in each physics step, and finishes by snapping to the target, restoring the body's
 * position and slowing the car. Negative yaw is to the left. A second angle,
 * m_BodyGraphicCurrentAngle, is interpolated alongside but isn't applied to the object here. Tune
 * sets the swing's duration from the physics step, so it has to run before the first swing.
 */
#include "game/vehicle/drift/DriftSwing.h"

#include "engine/math/Random.h"
#include "engine/object/World.h"
#include "game/core/motion/Speed.h"
#include "game/vehicle/YxVehicleBase.h"

namespace game
{
DESCRIBE(DriftSwing)

namespace
{
// Yaw in degrees, for drifts that the player starts and for those of computer drivers. Races only
// use the second value.
constexpr float m_DriftActionDefaultAngle = 30;
constexpr float m_DriftActionDefaultAngle_AI = 35;
constexpr float m_DriftActionJumpHeight = 0.25f;              // metres up and down in total
constexpr float m_DriftActionSpeedDecreaseOnActionKPS = 2;    // km/h lost at the end of each swing
// A factor, not an angle: ApplyAdditionalRotation aims for 30 * 1.4 = 42 degrees.
constexpr float m_fDefaultRotationAngleOnDrift = 1.4f;
}    // namespace

void DriftSwing::Tune()
{
    // Makes each physics step cover 0.13 of the swing, whatever the step's length. With steps of
    // 0.02 s the duration is about 0.154 s, and the swing ends in the eighth step, when the
    // fraction reaches 1.04.
    m_fTimeToTargetAngle = engine::World::Get().Time().PhysicsStep() / 0.13f;
    m_BodyGraphicDefaultAngle = m_Car.m_IsBike ? 40 : 30;
}

void DriftSwing::SwingIn(bool toLeft)
{
    const float side = toLeft ? -1 : 1;
    // Has to come before the test below, because it refreshes m_bDriftStartAtStraightRoad.
    BeginDrift();
    m_OnDriftActionJump = true;
    // On a straight the body hops without turning. Otherwise the two targets add up to the default
    // body angle: for a car drifting right, 35 and -5 make 30; for a bike, 35 and 5 make 40.
    if (m_bDriftStartAtStraightRoad)
        Swing(0, 0);
    else
        Swing(side * m_DriftActionDefaultAngle_AI,
              side * (m_BodyGraphicDefaultAngle - m_DriftActionDefaultAngle_AI));
}

void DriftSwing::StraightenBody()
{
    // Called in every idle step after a drift, so the object's rotation is only written if there
    // is a yaw to remove.
    if (m_DriftActionCurrentAngle != 0)
        TurnBody(0);
    m_BodyGraphicCurrentAngle = 0;
}

void DriftSwing::BeginDrift()
{
    m_DriftActionElapsed = 0;
    m_bDriftStartAtStraightRoad = m_Car.m_Drift->m_OnStraightLine;
    m_MaxRotationAngleRatioOnDrift = m_fDefaultRotationAngleOnDrift;
}

void DriftSwing::CancelSwing()
{
    m_OnDriftAction = false;
    m_DriftActionElapsed = 0;
    m_DriftActionTargetAngle_AI = 0;
    m_DriftActionCurrentAngle = 0;
    m_BodyGraphicTargetAngle_AI = 0;
    m_BodyGraphicStartAngle = m_BodyGraphicCurrentAngle;
    // Lets FixedUpdateDriftActionBase_M start a swing of its own again.
    m_bUseAdditionalRotation = false;
    // The hop moves the body by increments, so stopping halfway would leave it raised. The flag is
    // cleared even if there is no main root.
    if (std::exchange(m_OnDriftActionJump, false) && m_Car.m_Chassis->m_MainRoot)
        m_Car.m_Chassis->m_MainRoot->SetLocalPosition(m_Car.m_Chassis->m_LocalPosMainRoot);
}

void DriftSwing::Swing(float targetAngle, float bodyTargetAngle)
{
    m_OnDriftAction = true;
    m_DriftActionElapsed = 0;
    // Starting from the current angle avoids a jump when a swing interrupts another: if the body
    // has reached 20 of 35 degrees, SwingOut turns it from 20 to 0.
    m_DriftActionStartAngle = m_DriftActionCurrentAngle;
    m_DriftActionTargetAngle_AI = targetAngle;
    m_BodyGraphicStartAngle = m_BodyGraphicCurrentAngle;
    m_BodyGraphicTargetAngle_AI = bodyTargetAngle;
}

void DriftSwing::FixedUpdateDriftActionBase_M()
{
    const Drift& drift = m_Car.m_Drift;
    const bool isLeft = drift->m_DriftDirection == DRIFT_DIRECTION::DRIFT_LEFT;
    const float angle = isLeft ? -m_DriftActionDefaultAngle : m_DriftActionDefaultAngle;
    if (!m_OnDriftAction)
    {
        // Starts a swing for a drift that has none yet. After SwingIn the yaw rests at 35 degrees,
        // not 30, so only m_bUseAdditionalRotation keeps a second swing from starting here.
        if (drift->m_DriftTransition != DRIFT_STATE::DRIFT_IN ||
            m_DriftActionCurrentAngle == angle || m_bUseAdditionalRotation)
            return;
        Swing(angle, isLeft ? m_DriftActionDefaultAngle - m_BodyGraphicDefaultAngle
                            : m_BodyGraphicDefaultAngle - m_DriftActionDefaultAngle_AI);
    }

    const float fraction = m_Car.m_Motion->m_FixedDelta / m_fTimeToTargetAngle;
    m_DriftActionElapsed += fraction;
    engine::SceneObject* const body = m_Car.m_Chassis->m_MainRoot.Get();
    if (m_DriftActionElapsed <= 1)
    {
        m_BodyGraphicCurrentAngle = engine::Lerp(m_BodyGraphicStartAngle,
                                                 m_BodyGraphicTargetAngle_AI, m_DriftActionElapsed);
        if (m_OnDriftActionJump && body)
        {
            // Rises in the first half and sinks in the second. In steps of 0.13, three rise by
            // 0.0325 m each, to a peak of 0.0975 m.
            const float rise =
                fraction * m_DriftActionJumpHeight * (m_DriftActionElapsed < 0.5f ? 1 : -1);
            body->SetLocalPosition(body->LocalPosition() + engine::Up * rise);
        }
        TurnBody(engine::Lerp(m_DriftActionStartAngle, m_DriftActionTargetAngle_AI,
                              m_DriftActionElapsed));
        return;
    }

    m_DriftActionPrevAngle = 0;
    m_bUseAdditionalRotation = true;
    m_OnDriftAction = false;
    m_OnDriftActionJump = false;
    // The last interpolated step stops short of the target, at 0.91 for steps of 0.13, so both
    // angles are set exactly here.
    m_BodyGraphicCurrentAngle = m_BodyGraphicTargetAngle_AI;
    TurnBody(m_DriftActionTargetAngle_AI);
    // The hop's steps needn't cancel out: three up and four down would leave the body 0.0325 m too
    // low.
    if (body)
        body->SetLocalPosition(m_Car.m_Chassis->m_LocalPosMainRoot);
    // Takes about 0.56 m/s off along the direction of travel. Swinging in and swinging out each
    // cost this much.
    const glm::vec3 velocity = m_Car.Velocity();
    m_Car.SetVelocity(velocity - engine::Normalise(velocity) *
                                     KMHToMPS(m_DriftActionSpeedDecreaseOnActionKPS));
}

void DriftSwing::TurnBody(float angle)
{
    // The angle is recorded even without a main root, so the swing logic runs the same way.
    m_DriftActionCurrentAngle = angle;
    if (m_Car.m_Chassis->m_MainRoot)
        m_Car.m_Chassis->m_MainRoot->SetLocalEuler({0, angle, 0});
}

// --- other ways to show a drift ---

void DriftSwing::FixedUpdateDriftActionBase()
{
    const Drift& drift = m_Car.m_Drift;
    engine::SceneObject* const body = m_Car.m_Chassis->m_MainRoot.Get();
    if (!body)
        return;
    const auto turnToward = [&](const glm::quat& rotation)
    {
        body->SetLocalRotation(
            engine::Nlerp(body->LocalRotation(), rotation, m_Car.m_Motion->m_FixedDelta * 3));
    };

    // Steering away from the first direction counts as leaving the drift pose, even though the
    // drift goes on.
    if (drift->m_OnDriftState && drift->m_DriftTransition == DRIFT_STATE::DRIFT_IN &&
        drift->m_DriftDirection == drift->m_DriftDirectionFirst)
    {
        const bool isLeft = drift->m_DriftDirection == DRIFT_DIRECTION::DRIFT_LEFT;
        m_DriftActionTargetAngle = isLeft ? -m_DriftActionDefaultAngle : m_DriftActionDefaultAngle;
        m_DriftActionCurrentAngle = m_DriftActionTargetAngle;
        turnToward(engine::AngleAxis(m_Car.m_Drive->m_CurrentSteer != 0 ? 1 : 0, engine::Up));
        return;
    }
    m_DriftActionTargetAngle = 0;
    // Only the first call after the pose gets past this line, since the angle is 0 from then on.
    if (std::exchange(m_DriftActionCurrentAngle, 0) == 0)
        return;
    turnToward(engine::NoRotation);
    body->SetLocalPosition(m_Car.m_Chassis->m_LocalPosMainRoot);
}

void DriftSwing::DriftTurn()
{
    if (m_Car.m_Drift->m_DriftTransition != DRIFT_STATE::DRIFT_IN)
        return;
    // The car follows 70% of the body's turn since the last call: from 10 to 14 degrees, it turns
    // by 2.8.
    const float angle = (m_DriftActionCurrentAngle - m_DriftActionPrevAngle) * 0.7f;
    if (std::abs(m_Car.m_Drive->m_CurrentSteer) <= 0.1f)
        m_Car.Rotate(angle, m_Car.m_Ground->m_GroundedNormal);
    // Updated even while the driver steers, so that the skipped turn isn't made up later.
    m_DriftActionPrevAngle = m_DriftActionCurrentAngle;
}

void DriftSwing::ApplyAdditionalRotation()
{
    const Motion& motion = m_Car.m_Motion;
    const float fraction = motion->m_UpdateDelta * 10;
    // Covers ten times the frame time of the remaining way, about 17% at 60 frames per second. The
    // target angle comes from FixedUpdateDriftActionBase, not from Swing.
    m_DriftActionCurrentAngle =
        engine::Lerp(m_DriftActionCurrentAngle,
                     m_DriftActionTargetAngle * m_MaxRotationAngleRatioOnDrift, fraction);
    m_BodyGraphicCurrentAngle = engine::Lerp(m_BodyGraphicCurrentAngle, 0, fraction);
    // Without steering the yaw is 0, so the body is drawn back to the centre by 5% per call.
    const float yaw =
        m_DriftActionCurrentAngle * m_Car.m_Drive->m_CurrentSteer * motion->m_FixedDelta;
    // Interpolates the rotation instead of an angle, which would take the long way round near 360
    // degrees.
    if (engine::SceneObject* const body = m_Car.m_Chassis->m_MainRoot.Get())
        body->SetLocalRotation(
            engine::Slerp(body->LocalRotation(), engine::AngleAxis(yaw, engine::Up), 0.05f));
}

void DriftSwing::FixedUpdateLetTheVehicleShake()
{
    const Motion& motion = m_Car.m_Motion;
    // At 30 m/s with steps of 0.02 s, each step turns the car by at most 1.2 degrees to either
    // side.
    if (m_bDriftStartAtStraightRoad)
        m_Car.Rotate(engine::Random::Shared().Range(-1.0f, 1.0f) * motion->m_fVelocityMag *
                         motion->m_FixedDelta * 2,
                     m_Car.Object().UpDirection());
}
}    // namespace game
