#pragma once

#include "game/core/Event.h"

namespace game
{
// Sent after signing in to the game server.
inline constexpr ScreenEvent<> SignedIn{"OnLoginSuccess"};
}    // namespace game
