#include "game/core/motion/YxEasing.h"

#include "engine/math/Math.h"

namespace game
{
float YxEasing::Interpolate(Type type, float share)
{
    constexpr float quarterTurn = 1.5707964f;
    const float v = engine::Clamp(share, 0.0f, 1.0f);
    switch (type)
    {
    case Type::Linear:
        return v;
    case Type::EaseIn:
        return v * v;
    case Type::EaseInSine:
        return std::sin((v - 1) * quarterTurn) + 1;
    case Type::EaseOut:
        return 1 - (1 - v) * (1 - v);
    case Type::EaseOutSine:
        return std::sin(v * quarterTurn);
    case Type::EaseInOut:
        return v < 0.5f ? 2 * v * v : 4 * v - 2 * v * v - 1;
    }
    return v;
}
}    // namespace game
