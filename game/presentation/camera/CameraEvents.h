#pragma once

#include "game/core/Event.h"

namespace game
{
// Sets where on the screen the player's car appears while the camera circles it after the finish.
inline constexpr Event<glm::vec2> CarPositionRequested{"KeepCarAt"};
}    // namespace game
