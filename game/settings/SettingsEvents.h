#pragma once

#include "game/core/Event.h"

namespace game
{
inline constexpr Event<> GraphicsQualityChosen{"SetGraphicsQuality"};
}    // namespace game
