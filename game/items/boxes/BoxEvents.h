#pragma once

#include "game/core/Event.h"

namespace game
{
// Unused: only YxTriggerItemBox::TutorialGetItemBox sends this event, and nothing calls it.
inline constexpr Event<int32_t> LastLapBoxTaken{"MatchingTutorialGetItemBox"};
}    // namespace game
