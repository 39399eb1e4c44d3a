// Leans the visible body on its suspension. Unused.
#pragma once

#include "game/vehicle/VehicleTopic.h"

namespace game
{
struct BodyLeanState
{
    float m_CurrentSuspentionAngle = 0;    // degrees
};

class BodyLean : public VehicleTopic<BodyLeanState>
{
    GROUP(BodyLean)

public:
    using VehicleTopic::VehicleTopic;

    // Call one of these each frame.
    void UpdateSuspentionBase();
    void UpdateSuspentionBike();

private:
    bool IsRolling() const;
    void Lean(float target, float rate, float yaw);
};
}    // namespace game
