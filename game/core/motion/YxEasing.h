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

    static float Interpolate(Type type, float share);    // 0 to 1, whatever the share
};
DESCRIBE_ENUM(YxEasing::Type, Linear, EaseIn, EaseInSine, EaseOut, EaseOutSine, EaseInOut)
}    // namespace game
