// The visible body leans on its suspension. For whoever shows a car that way; a race doesn't.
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

    // Each frame, one or the other.
    void UpdateSuspentionBase();
    void UpdateSuspentionBike();

private:
    bool IsRolling() const;
    void Lean(float target, float rate, float yaw);
};
}    // namespace game
