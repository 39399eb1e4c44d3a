/*
 * Builds up a sideways force while the car steers and pushes the body with it, against the sign of
 * the steering. The force is kept from step to step in m_fSideForceOnSlipArea: it fades near the
 * centre, is multiplied when the steering reverses, and grows again after a short delay.
 * RefreshEachValues selects the constants for this, and Release drops the stored force.
 */
#include "game/vehicle/driving/SlipForce.h"

#include "engine/physics/RigidBody.h"
#include "game/context/YxGM.h"
#include "game/context/YxGameGlobals.h"
#include "game/vehicle/YxVehicleBase.h"

namespace game
{
DESCRIBE(SlipForce)

void SlipForce::RefreshEachValues(int slipLevel)
{
    struct Values
    {
        float stiffnessInDrift, growth, growthOnSteeringReversal, delay, returnTime, limit;
    };
    static constexpr Values ValuesByLevel[] = {{14000, 1.15f, 1, 0.2f, 1.5f, 3500},
                                               {10000, 1.25f, 1.1f, 0.3f, 2, 5000},
                                               {9000, 1.3f, 1.15f, 0.35f, 2.5f, 6000}};
    // The level is used directly as an index into the table.
    assert(slipLevel >= 0 && slipLevel < 3 && "there are three levels of slipperiness");
    const Values& values = ValuesByLevel[slipLevel];
    m_fStiffnessDriftingOnSlipArea = values.stiffnessInDrift;
    m_fSideForceMultifly = values.growth;
    m_fSideForceMultiflyWhenDirectionChanged = values.growthOnSteeringReversal;
    m_fDelayTime = values.delay;
    m_fTimeToReturnZero = values.returnTime;
    m_fClampForce = values.limit;
}

void SlipForce::FixedUpdateSideForce()
{
    const YxGM* const master = YxGameGlobals::m_ScriptGM.Get();
    if (!master || master->IsGameState(GameState::GOAL_IN))
        return;
    const float step = m_Car.m_Motion->m_FixedDelta;
    const float steer = m_Car.m_Drive->m_CurrentSteer;
    float& force = m_fSideForceOnSlipArea;
    engine::RigidBody& body = m_Car.m_Chassis.Body();
    const glm::vec3 right = m_Car.Object().RightDirection();

    if (std::abs(steer) < 0.1f)
    {
        // With a return time of 2 s and steps of 0.02 s, the force loses 1% per step. Such a fade
        // never quite reaches zero, so small values are cut off.
        force = engine::Lerp(force, 0, step / m_fTimeToReturnZero);
        if (std::abs(force) < 10)
            force = 0;
        body.AddForce(right * (-force * 10));
        // Returns without touching m_iPrevSteerDirection, so steering left, centring and then
        // steering right still counts as a reversal.
        return;
    }

    m_iCurSteerDirection = steer > 0 ? 1 : -1;
    // Negative only for opposite directions. The first steering ever, with a previous direction of
    // 0, isn't a reversal.
    if (m_iCurSteerDirection * m_iPrevSteerDirection < 0)
    {
        m_fTimeOfDirectionChanged = YxGameGlobals::GetRealTime();
        force *= m_fSideForceMultiflyWhenDirectionChanged;
        // A reversal may exceed the limit: 5000 * 1.1 = 5500 becomes the temporary limit, until
        // the force is below m_fClampForce again.
        if (std::abs(force) > m_fClampForce)
            m_fTempClampForce = std::abs(force);
    }
    else if (YxGameGlobals::GetRealTime() - m_fTimeOfDirectionChanged >
             m_Car.m_Drive->m_CurrentSpeedPerHour / m_Car.m_Drive->m_CurrentMaxSpeedPerHour *
                 m_fDelayTime)
    {
        force += m_Car.m_Motion->m_fVelocityMag * step * body.mass * steer * m_fSideForceMultifly;
        if (std::abs(force) < m_fClampForce)
            m_fTempClampForce = m_fClampForce;
        force = engine::Clamp(force, -m_fTempClampForce, m_fTempClampForce);
    }
    else
    {
        // Until the delay after a reversal is over, the force fades. The delay grows with speed:
        // at half the maximum speed, 0.3 s becomes 0.15 s.
        force = engine::Lerp(force, 0, 2 * step);
        if (std::abs(force) < 100)
            force = 0;
    }
    body.AddForce(right * (-force * GetSideForceRatio() * 10));
    m_iPrevSteerDirection = m_iCurSteerDirection;
}

float SlipForce::GetSideForceRatio() const
{
    const engine::SceneObject& car = m_Car.Object();
    const glm::vec3 up = car.UpDirection().y >= 0 ? engine::Up : -engine::Up;
    // The angle is 90 degrees when the car's right direction is level. A tilt of 22.5 degrees
    // gives (45 - 22.5) / 45 = 0.5.
    const float angle = engine::AngleBetween(up, car.RightDirection());
    return engine::Clamp((45 - std::abs(angle - 90)) / 45, 0.0f, 1.0f);
}
}    // namespace game
