/*
 * Declares the event sent after the graphics settings have been applied.
 */
#pragma once

#include "game/core/Event.h"

namespace game
{
inline constexpr Event<> GraphicsQualityApplied{"SetGraphicsQuality"};
}    // namespace game
