#pragma once

#include "game/core/Event.h"

namespace game
{
// Sent after signing in to the game server, but not after moving to another server for a match.
inline constexpr ScreenEvent<> SignedIn{"OnLoginSuccess"};
}    // namespace game
