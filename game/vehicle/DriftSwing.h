// The drift of a computer-driven car, and the swing by which its visible body turns into a drift
// with a small hop.
#pragma once

#include "game/vehicle/VehicleTopic.h"

namespace game
{
class DriftSwing : public VehicleTopic
{
    GROUP(DriftSwing)

public:
    using VehicleTopic::VehicleTopic;

    engine::Routine CoroutineDriftStart(float delay);
    void DriftStart();
    void DriftInAI(bool isLeft);
    void DriftOut();
    void UpdateDriftSlipBase_AI();    // the level grows with the time that the drift is held
    void FixedUpdateDriftBase_M();
    void FixedUpdateDriftActionBase_M();
    void BeginDrift();    // the local player's: no swing of its own
    void Settle();        // no swing, and the next one begins from here

    float m_DriftActionCurrentAngle = 0;    // yaw of the visible body, degrees
    float m_BodyGraphicCurrentAngle = 0;
    float m_BodyGraphicDefaultAngle = 30;    // a bike's 40
    float m_fTimeToTargetAngle = 0.2875f;    // seconds that a swing takes
    bool m_bUseControlModeDifficult = false;

private:
    void Swing(float targetAngle, float bodyTargetAngle);
    void TurnBody(float angle);
    void SteerRealistically();
    void DriftSlip();

    bool m_bUseAdditionalRotation = false;    // the swing of this drift is over
    bool m_OnDriftAction = false;             // a swing runs
    bool m_OnDriftActionJump = false;         // with a hop
    bool m_bDriftStartAtStraightRoad = false;
    float m_DriftActionElapsed = 0;    // 0 to 1
    float m_DriftActionStartAngle = 0;
    float m_DriftActionTargetAngle_AI = 0;
    float m_BodyGraphicStartAngle = 0;
    float m_BodyGraphicTargetAngle_AI = 0;
};
}    // namespace game
