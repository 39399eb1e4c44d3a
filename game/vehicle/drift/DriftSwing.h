// The swing by which the visible body of a computer-driven car turns into a drift, with a small
// hop.
#pragma once

#include "game/vehicle/VehicleTopic.h"

namespace game
{
struct DriftSwingState
{
    float m_DriftActionCurrentAngle = 0;    // yaw of the visible body, degrees
    float m_BodyGraphicCurrentAngle = 0;
    float m_BodyGraphicDefaultAngle = 30;    // a bike's 40
    float m_fTimeToTargetAngle = 0.2875f;    // seconds that a swing takes
};

class DriftSwing : public VehicleTopic<DriftSwingState>
{
    GROUP(DriftSwing)

public:
    using VehicleTopic::VehicleTopic;

    bool IsSwinging() const { return m_OnDriftAction; }
    void FixedUpdateDriftActionBase_M();

    // --- other ways to show a drift; a race uses none of them ---
    void FixedUpdateDriftActionBase();    // the body follows the drift's direction, without a swing
    void DriftTurn();                     // the car itself follows the swing
    void ApplyAdditionalRotation();
    void FixedUpdateLetTheVehicleShake();    // in a drift that began on a straight

    // --- for the car and its other topics ---
    void Tune();
    void SwingIn(bool toLeft);
    void SwingOut() { Swing(0, 0); }
    void Rest();          // straight, at once
    void BeginDrift();    // the local player's: no swing of its own
    void Settle();        // no swing; the body turns back by itself

private:
    void Swing(float targetAngle, float bodyTargetAngle);
    void TurnBody(float angle);

    bool m_bUseAdditionalRotation = false;    // the swing of this drift is over
    bool m_OnDriftAction = false;             // a swing runs
    bool m_OnDriftActionJump = false;         // with a hop
    bool m_bDriftStartAtStraightRoad = false;
    float m_DriftActionElapsed = 0;    // 0 to 1
    float m_DriftActionStartAngle = 0;
    float m_DriftActionTargetAngle = 0;
    float m_DriftActionPrevAngle = 0;
    float m_MaxRotationAngleRatioOnDrift = 1;
    float m_DriftActionTargetAngle_AI = 0;
    float m_BodyGraphicStartAngle = 0;
    float m_BodyGraphicTargetAngle_AI = 0;
};
}    // namespace game
