// Swings the visible body of a computer-driven car into a drift, with a small hop.
#pragma once

#include "game/vehicle/VehicleTopic.h"

namespace game
{
struct DriftSwingState
{
    float m_DriftActionCurrentAngle = 0;    // yaw of the visible body, degrees
    float m_BodyGraphicCurrentAngle = 0;
    float m_BodyGraphicDefaultAngle = 30;    // degrees; 40 for bikes
    float m_fTimeToTargetAngle = 0.2875f;    // duration of a swing in seconds
};

class DriftSwing : public VehicleTopic<DriftSwingState>
{
    GROUP(DriftSwing)

public:
    using VehicleTopic::VehicleTopic;

    bool IsSwinging() const { return m_OnDriftAction; }
    void FixedUpdateDriftActionBase_M();

    // --- other ways to show a drift, unused in races ---
    // Sets m_DriftActionCurrentAngle at once instead of swinging the body to it.
    void FixedUpdateDriftActionBase();
    // Turns the whole car along with its swinging body, unless the driver steers.
    void DriftTurn();
    void ApplyAdditionalRotation();
    // Shakes the car at random if its last drift began on a straight.
    void FixedUpdateLetTheVehicleShake();

    // --- for the car and its other VehicleTopics ---
    void Tune();
    void SwingIn(bool toLeft);
    void SwingOut() { Swing(0, 0); }
    void StraightenBody();    // takes effect immediately
    void BeginDrift();        // resets the state without starting a swing
    void CancelSwing();       // the body turns back gradually

private:
    void Swing(float targetAngle, float bodyTargetAngle);
    void TurnBody(float angle);

    // Set when a swing ends, cleared by CancelSwing.
    bool m_bUseAdditionalRotation = false;
    bool m_OnDriftAction = false;        // a swing is in progress
    bool m_OnDriftActionJump = false;    // the swing includes a hop
    bool m_bDriftStartAtStraightRoad = false;
    float m_DriftActionElapsed = 0;    // fraction of the swing, 0 to 1
    float m_DriftActionStartAngle = 0;
    float m_DriftActionTargetAngle = 0;
    float m_DriftActionPrevAngle = 0;
    float m_MaxRotationAngleRatioOnDrift = 1;
    float m_DriftActionTargetAngle_AI = 0;
    float m_BodyGraphicStartAngle = 0;
    float m_BodyGraphicTargetAngle_AI = 0;
};
}    // namespace game
