#pragma once

#include "game/core/Event.h"

namespace game
{
// Never sent, because nothing calls YxTriggerItemBox::TutorialGetItemBox. The value is always 1.
inline constexpr Event<int32_t> LastLapBoxTaken{"MatchingTutorialGetItemBox"};
}    // namespace game
