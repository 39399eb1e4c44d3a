// The layers that screens are loaded into. Each value is the depth at which the layer's panels
// start.
#pragma once

#include "engine/reflect/Enum.h"

namespace game
{
enum class YxUILayer : int32_t
{
    None = -1,
    Background = 0,
    Default = 100,
    Scenario = 400,
    Loading = 500,
    Fade = 600,
    System = 700
};
DESCRIBE_ENUM(YxUILayer, None, Background, Default, Scenario, Loading, Fade, System)
}    // namespace game
