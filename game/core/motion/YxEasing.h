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

    // 0 to 1, whatever the share. A type that isn't listed is linear.
    static float Interpolate(Type type, float share);
};
DESCRIBE_ENUM(YxEasing::Type, Linear, EaseIn, EaseInSine, EaseOut, EaseOutSine, EaseInOut)
}    // namespace game
