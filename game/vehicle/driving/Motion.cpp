/*
 * Works out the car's speed, direction and slip angle from the body's velocity, and tilts the
 * visible body to match. FixedUpdateCommon depends on m_FixedDelta being set beforehand and on the
 * up direction that Ground supplies. It refreshes the velocity fields first, then derives the slip
 * values from them, and only then lets RollBody use those. Spins after a hit are advanced
 * separately, through m_RotateWithImpulse, which is empty when no spin is running.
 */
#include "game/vehicle/driving/Motion.h"

#include "engine/physics/Physics.h"
#include "engine/physics/RigidBody.h"
#include "game/vehicle/YxVehicleBase.h"

namespace game
{
DESCRIBE(Motion)

void Motion::FixedUpdateCommon()
{
    engine::RigidBody& body = m_Car.m_Chassis.Body();
    const engine::SceneObject& car = m_Car.Object();

    // Cancels gravity for a moving car, because Ground pulls it toward the road instead.
    if (m_fVelocityMag > 1)
        body.AddImpulse(-engine::Physics::Get().Gravity() * m_Car.m_Chassis->m_RigidBodyMass *
                        m_FixedDelta);

    // The gravity test above still sees the speed of the previous step, because m_fVelocityMag is
    // only refreshed below.
    m_fVelocityMagOld = m_fVelocityMag;
    m_vVelocityDirect = body.Velocity();
    m_fVelocityMag = engine::Length(m_vVelocityDirect);
    m_vVelocityDirectNor = engine::Normalise(m_vVelocityDirect);
    m_vForwardNor = car.ForwardDirection();

    // The direction of travel, rotated to match the ground under the car.
    engine::SceneObject& velocityObject = *m_Car.m_Chassis->m_vVelocityDirectObj;
    if (m_vVelocityDirectNor.x == 0 || m_vVelocityDirectNor.z == 0)
        velocityObject.SetLocalRotation(engine::NoRotation);
    else
        velocityObject.SetRotation(engine::LookRotation(m_vVelocityDirectNor));
    // Tilts the direction of travel by the rotation between the two up directions, so that slip is
    // measured along the road and a slope doesn't count as slip.
    m_vVelocityRotDirect = engine::Normalise(
        engine::FromToRotation(velocityObject.UpDirection(), m_Car.m_Ground.Up()) *
        m_vVelocityDirectNor);

    m_fVelocityRightDot = glm::dot(car.RightDirection(), m_vVelocityRotDirect);
    m_fVelocityRightDotRound = m_fVelocityRightDot > 0   ? 1.0f
                               : m_fVelocityRightDot < 0 ? -1.0f
                                                         : 0.0f;
    m_fVelocityAngle = engine::AngleBetween(m_vForwardNor, m_vVelocityRotDirect);
    // At 30 degrees this is 0.5. Without the inner clamp, a car sliding almost backwards at 150
    // degrees would also get 0.5 instead of 1.
    m_fSinDecelerationRatio = engine::Clamp(
        std::sin(glm::radians(engine::Clamp(m_fVelocityAngle, 0.0f, 90.0f))), 0.0f, 1.0f);
    RollBody();

    // In m/s. Slower cars are set to 1 m/s, unless they have been stopped on purpose.
    constexpr float MinRollingSpeed = 0.1f;
    // Only the body changes here: m_fVelocityMag keeps the measured value until the next step.
    if (!m_Car.m_Stops->m_OnStopState && m_fVelocityMag < MinRollingSpeed)
        body.SetVelocity(m_vForwardNor);

    constexpr float SecondsBetweenPathUpdates = 0.05f;
    // The timer restarts from 0, so updates fall on whole steps: with steps of 0.02 s, one comes
    // every third step, after 0.06 s.
    m_CheckPathTimer += m_FixedDelta;
    if (m_CheckPathTimer >= SecondsBetweenPathUpdates)
    {
        m_CheckPathTimer = 0;
        if (m_Car.IsVehicleLocal())
            m_Car.m_Progress.UpdatePathEndPoint();
    }
}

void Motion::FixedInpulseTransformBase()
{
    if (m_RotateWithImpulse && m_RotateWithImpulse->Update(m_Car.Object()))
        m_RotateWithImpulse.reset();
}

void Motion::FixedInpulseTransformBase_M()
{
    // This must come before the base call, which may end the spin and reset m_RotateWithImpulse.
    // The steering is thus centred in the last step of a spin too.
    if (m_RotateWithImpulse && m_Car.IsVehicleLocal())
        m_Car.m_Drive.Straighten();
    FixedInpulseTransformBase();
}

void Motion::RememberVelocity()
{
    m_PrevVelocity = m_Car.Velocity();
}

// Leans the visible body toward the slide, or into the turn while gliding. In a computer driver's
// drift, the body also stays turned.
void Motion::RollBody()
{
    engine::SceneObject* const body = m_Car.m_Chassis->m_MainRoot.Get();
    if (!body)
        return;
    // A fifth of the slip angle: 50 degrees give a lean of 10, and from 75 degrees it stays at 15.
    const float lean = engine::Clamp(m_fVelocityAngle * 0.2f, 0.0f, 15.0f);
    float roll = 0;
    float rate = 10;
    if (m_Car.m_Ground->m_OnParaglidingState != eParagliding::NONE)
    {
        roll = m_Car.m_Drive->m_CurrentSteer * -35;
        rate = 1.5f;
    }
    else if (!m_Car.m_Ground->m_OnFlyState && !m_Car.m_Progress->m_OnJumpTarget &&
             !m_Car.m_Stops->m_OnStopState && m_fVelocityAngle >= 1 && m_fVelocityMag > 5)
    {
        m_fAngleMainRoot = engine::Lerp(m_fAngleMainRoot, lean, m_FixedDelta * 13);
        roll = -m_fVelocityRightDotRound * m_fAngleMainRoot;
        rate = 20;
    }
    else
        m_fAngleMainRoot = engine::Lerp(m_fAngleMainRoot, lean, m_FixedDelta * 6);
    // The roll is applied first and the drift's turn second, so the body rolls about its own
    // length even while it is turned.
    const glm::quat wanted =
        engine::AngleAxis(m_Car.m_DriftSwing->m_DriftActionCurrentAngle, engine::Up) *
        engine::AngleAxis(roll, engine::Forward);
    body->SetLocalRotation(engine::Nlerp(body->LocalRotation(), wanted, m_FixedDelta * rate));
}
}    // namespace game
