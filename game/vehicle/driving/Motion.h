// How the car moves in this physics step: speed, direction, slip. All later steps read it.
#pragma once

#include "game/core/motion/RotateWithInpulse.h"
#include "game/vehicle/VehicleTopic.h"

#include <optional>

namespace game
{
struct MotionState
{
    float m_UpdateDelta = 0;    // seconds of this frame
    float m_FixedDelta = 0;     // seconds of this physics step

    float m_fVelocityMag = 0;       // m/s
    float m_fVelocityMagOld = 0;    // of the step before
    glm::vec3 m_vVelocityDirect{0};
    glm::vec3 m_vVelocityDirectNor{0};
    glm::vec3 m_vVelocityRotDirect{0};    // the direction, turned into the plane of the ground
    glm::vec3 m_vForwardNor{0};
    glm::vec3 m_PrevVelocity{0};
    float m_fVelocityRightDot = 0;         // how far the car slides to its right, -1 to 1
    float m_fVelocityRightDotRound = 0;    // its sign
    float m_fVelocityAngle = 0;            // the slip angle, 0 to 180 degrees
    float m_fSinDecelerationRatio = 0;     // its sine, 0 to 1
    float m_fAngleMainRoot = 0;            // roll of the visible body
    std::optional<RotateWithInpulse> m_RotateWithImpulse;
};

class Motion : public VehicleTopic<MotionState>
{
    GROUP(Motion)

public:
    using VehicleTopic::VehicleTopic;

    void FixedUpdateDeltaTimeBase(float seconds) { m_FixedDelta = seconds; }
    void RememberVelocity();

    // Reads the body's velocity, cancels the world's gravity for a moving car, rolls the visible
    // body into the slide.
    void FixedUpdateCommon();

    void FixedInpulseTransformBase();    // a step of the spin that a hit gives the car

    // --- for the car and its other topics ---
    void UpdateDeltaTimeBase(float seconds) { m_UpdateDelta = seconds; }
    void StartImpulseRotation(const RotateWithInpulse& spin) { m_RotateWithImpulse = spin; }
    void StopImpulseRotation() { m_RotateWithImpulse.reset(); }
    void FixedInpulseTransformBase_M();    // the player can't steer meanwhile

private:
    void RollBody();

    float m_CheckPathTimer = 0;
};
}    // namespace game
