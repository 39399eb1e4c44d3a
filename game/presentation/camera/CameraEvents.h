#pragma once

#include "game/core/Event.h"

namespace game
{
// Sets where on the screen the race camera keeps the player's car.
inline constexpr Event<glm::vec2> CarPlacedOnScreen{"KeepCarAt"};
}    // namespace game
