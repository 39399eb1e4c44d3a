#pragma once

#include "game/core/Event.h"

namespace game
{
inline constexpr Event<int32_t> LastLapBoxTaken{"MatchingTutorialGetItemBox"};    // always 1
}    // namespace game
