#pragma once

#include "game/core/Event.h"

namespace game
{
// The item's uid, and always false.
inline constexpr Event<int64_t, bool> HiddenSkillOpened{"NET_OPEN_HIDDEN_SKILL_RESULT"};
}    // namespace game
