#pragma once

#include "game/core/Event.h"

namespace game
{
inline constexpr ScreenEvent<> SignedIn{"OnLoginSuccess"};    // to the game server
}    // namespace game
