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

    // Returns 0 to 1, even if `progress` is outside that range. Unknown types are linear.
    static float Interpolate(Type type, float progress);
};
DESCRIBE_ENUM(YxEasing::Type, Linear, EaseIn, EaseInSine, EaseOut, EaseOutSine, EaseInOut)
}    // namespace game
