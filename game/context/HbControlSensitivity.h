// Steering sensitivity in eleven steps. Nothing reads these values.
#pragma once

#include <array>

namespace game
{
struct HbControlSensitivity
{
    using BySteps = std::array<float, 11>;

    // The target angle of the car body in degrees, and the seconds to reach it.
    BySteps m_fTargetAngleOfBody{30, 32, 34, 36, 38, 40, 42, 44, 46, 48, 50};
    BySteps m_fTimeToTargetAngle{0.315f, 0.312f, 0.309f, 0.306f, 0.303f, 0.300f,
                                 0.297f, 0.294f, 0.291f, 0.288f, 0.285f};
    BySteps m_fAdditionalRotationRatio{0.75f, 0.80f, 0.85f, 0.90f, 0.95f, 1.00f,
                                       1.05f, 1.10f, 1.15f, 1.20f, 1.25f};
};
}    // namespace game
