#pragma once

#include "game/core/Event.h"

namespace game
{
// Values: the item's uid, and a flag that is always false.
inline constexpr Event<int64_t, bool> HiddenSkillOpened{"NET_OPEN_HIDDEN_SKILL_RESULT"};
}    // namespace game
