// How the car moves in this physics step: speed, direction and slip. Later parts of the step use
// these values.
#pragma once

#include "game/core/motion/RotateWithInpulse.h"
#include "game/vehicle/VehicleTopic.h"

#include <optional>

namespace game
{
struct MotionState
{
    float m_UpdateDelta = 0;    // duration of this frame in seconds
    float m_FixedDelta = 0;     // duration of this physics step in seconds

    float m_fVelocityMag = 0;       // m/s
    float m_fVelocityMagOld = 0;    // speed in the previous step
    glm::vec3 m_vVelocityDirect{0};
    glm::vec3 m_vVelocityDirectNor{0};
    glm::vec3 m_vVelocityRotDirect{0};    // direction of travel, in the plane of the ground
    glm::vec3 m_vForwardNor{0};
    glm::vec3 m_PrevVelocity{0};           // never read
    float m_fVelocityRightDot = 0;         // sideways part of the direction: -1 left, 1 right
    float m_fVelocityRightDotRound = 0;    // the sign of m_fVelocityRightDot
    float m_fVelocityAngle = 0;            // the slip angle, 0 to 180 degrees
    float m_fSinDecelerationRatio = 0;     // sine of the slip angle, but 1 above 90 degrees
    float m_fAngleMainRoot = 0;            // lean of the visible body in a slide, in degrees
    std::optional<RotateWithInpulse> m_RotateWithImpulse;
};

class Motion : public VehicleTopic<MotionState>
{
    GROUP(Motion)

public:
    using VehicleTopic::VehicleTopic;

    void FixedUpdateDeltaTimeBase(float seconds) { m_FixedDelta = seconds; }
    void RememberVelocity();

    // Reads the body's velocity, cancels gravity while the car moves, and leans the visible body in
    // a slide.
    void FixedUpdateCommon();

    void FixedInpulseTransformBase();    // spins a car that was hit; call it each physics step

    // --- for the car and its other VehicleTopics ---
    void UpdateDeltaTimeBase(float seconds) { m_UpdateDelta = seconds; }
    void StartImpulseRotation(const RotateWithInpulse& spin) { m_RotateWithImpulse = spin; }
    void StopImpulseRotation() { m_RotateWithImpulse.reset(); }
    // For cars that the computer drives: like FixedInpulseTransformBase, but also centres the
    // steering if the car is the local player's.
    void FixedInpulseTransformBase_M();

private:
    void RollBody();

    float m_CheckPathTimer = 0;
};
}    // namespace game
