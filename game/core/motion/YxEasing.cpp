#include "game/core/motion/YxEasing.h"

#include "engine/math/Math.h"

namespace game
{
namespace
{
constexpr float HALFPI = 1.5707964f;
}

float YxEasing::Interpolate(Type type, float share)
{
    const float v = engine::Clamp(share, 0.0f, 1.0f);
    switch (type)
    {
    case Type::Linear:
        return v;
    case Type::EaseIn:
        return EaseIn(v);
    case Type::EaseInSine:
        return EaseInSine(v);
    case Type::EaseOut:
        return EaseOut(v);
    case Type::EaseOutSine:
        return EaseOutSine(v);
    case Type::EaseInOut:
        return EaseInOut(v);
    }
    return v;
}

float YxEasing::EaseInSine(float v)
{
    return std::sin((v - 1) * HALFPI) + 1;
}

float YxEasing::EaseOutSine(float v)
{
    return std::sin(v * HALFPI);
}
}    // namespace game
