#include "engine/tween/Ease.h"

#include <cmath>
#include <numbers>

namespace engine
{
namespace
{
constexpr float Pi = std::numbers::pi_v<float>;

// A ball that is dropped at 0, lands at 1/2.75 and bounces three times.
float BounceOut(float time)
{
    const float t = time * 2.75f;
    const auto hop = [t](float top, float height) { return (t - top) * (t - top) + 1 - height; };
    if (t < 1)
        return t * t;
    if (t < 2)
        return hop(1.5f, 0.25f);
    return t < 2.5f ? hop(2.25f, 0.0625f) : hop(2.625f, 0.015625f);
}

// Defines the "In" form of each family. The "Out" and "InOut" forms mirror it.
float EaseIn(Ease family, float t)
{
    constexpr float Overshoot = 1.70158f;    // overshoots by a tenth of the distance
    switch (family)
    {
    case Ease::SineIn:
        return 1 - std::cos(t * Pi / 2);
    case Ease::QuadIn:
        return t * t;
    case Ease::CubicIn:
        return t * t * t;
    case Ease::QuartIn:
        return t * t * t * t;
    case Ease::QuintIn:
        return t * t * t * t * t;
    case Ease::ExpoIn:
        return std::exp2(10 * (t - 1));
    case Ease::CircleIn:
        return 1 - std::sqrt(1 - t * t);
    case Ease::ElasticIn:
        return std::exp2(10 * (t - 1)) * std::cos((t - 1) * 2 * Pi / 0.3f);
    case Ease::BackIn:
        return t * t * ((Overshoot + 1) * t - Overshoot);
    case Ease::BounceIn:
        return 1 - BounceOut(1 - t);
    default:
        return t;
    }
}
}    // namespace

float Eased(Ease ease, float timeFraction)
{
    const float t = timeFraction;
    if (!(t > 0) || t >= 1)
        return t >= 1 ? 1 : 0;
    if (ease <= Ease::Linear || ease >= Ease::Curve)
        return t;

    const int side = (int(ease) - int(Ease::SineIn)) % 3;
    const Ease family = Ease(int(ease) - side);
    if (side == 0)
        return EaseIn(family, t);
    if (side == 1)
        return 1 - EaseIn(family, 1 - t);
    return t < 0.5f ? EaseIn(family, 2 * t) / 2 : 1 - EaseIn(family, 2 - 2 * t) / 2;
}
}    // namespace engine
