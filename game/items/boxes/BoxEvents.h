#pragma once

#include "game/core/Event.h"

namespace game
{
// Unused, because nothing calls YxTriggerItemBox::TutorialGetItemBox, which sends it.
inline constexpr Event<int32_t> LastLapBoxTaken{"MatchingTutorialGetItemBox"};
}    // namespace game
