// The visible body leans on its suspension. For whoever shows a car that way; a race doesn't.
#pragma once

#include "game/vehicle/VehicleTopic.h"

namespace game
{
class BodyLean : public VehicleTopic
{
    GROUP(BodyLean)

public:
    using VehicleTopic::VehicleTopic;

    // Each frame, one or the other.
    void UpdateSuspentionBase();
    void UpdateSuspentionBike();

    float m_CurrentSuspentionAngle = 0;    // degrees

private:
    bool IsRolling() const;
    void Lean(float target, float rate, float yaw);
};
}    // namespace game
