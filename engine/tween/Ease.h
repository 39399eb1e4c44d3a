// How a movement gathers and loses speed.
#pragma once

#include "engine/reflect/Enum.h"

namespace engine
{
// "In" begins slowly, "Out" ends slowly. Elastic and Back swing beyond their ends.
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
    Curve)    // in templates: the curve beside this field counts. Without one it is Linear.
// clang-format on

// The share of the way at a share of the time: exactly 0 up to 0, and exactly 1 from 1 on.
float Eased(Ease ease, float shareOfTime);
}    // namespace engine
