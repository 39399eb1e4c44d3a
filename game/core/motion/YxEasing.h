// How a number gets under way and comes to rest.
#pragma once

#include "engine/reflect/Enum.h"

namespace game
{
class YxEasing
{
public:
    enum class Type
    {
        Linear,
        EaseIn,
        EaseInSine,
        EaseOut,
        EaseOutSine,
        EaseInOut
    };

    // Bends a share, 0 to 1.
    static float Interpolate(Type type, float share);

    // The curves themselves go on beyond both ends.
    static float EaseIn(float v) { return v * v; }
    static float EaseInSine(float v);
    static float EaseOut(float v) { return 1 - (1 - v) * (1 - v); }
    static float EaseOutSine(float v);
    static float EaseInOut(float v) { return v < 0.5f ? 2 * v * v : 4 * v - 2 * v * v - 1; }
};
DESCRIBE_ENUM(YxEasing::Type, Linear, EaseIn, EaseInSine, EaseOut, EaseOutSine, EaseInOut)
}    // namespace game
