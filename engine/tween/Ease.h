#pragma once

#include "engine/reflect/Enum.h"

namespace engine
{
// "In" starts slowly, "Out" ends slowly. Elastic and Back overshoot.
// clang-format off
DESCRIBED_ENUM(Ease,
    Linear,
    SineIn, SineOut, SineInOut,
    QuadIn, QuadOut, QuadInOut,
    CubicIn, CubicOut, CubicInOut,
    QuartIn, QuartOut, QuartInOut,
    QuintIn, QuintOut, QuintInOut,
    ExpoIn, ExpoOut, ExpoInOut,
    CircleIn, CircleOut, CircleInOut,
    ElasticIn, ElasticOut, ElasticInOut,
    BackIn, BackOut, BackInOut,
    BounceIn, BounceOut, BounceInOut,
    Curve)    // stands for the curve passed to Tween::With; Linear without one
// clang-format on

// Converts a fraction of the time to a fraction of the distance. Returns exactly 0 if
// `timeFraction` is 0 or less, and exactly 1 if it is 1 or more.
float Eased(Ease ease, float timeFraction);
}    // namespace engine
