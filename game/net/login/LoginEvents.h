#pragma once

#include "game/core/Event.h"

namespace game
{
inline constexpr ScreenEvent<> SignedIn{"OnLoginSuccess"};    // signed in to the game server
}    // namespace game
