#pragma once

#include "game/core/Event.h"
#include "game/items/DqItemType.h"

namespace game
{
// Sent when the player is the target of a missile, paint or a hammer. Values: the attacker's slot,
// false, and the item's type.
inline constexpr Event<int32_t, bool, DqItemType> ItemWarning{"EVENT_UI_WARNING"};

inline constexpr Event<bool> PlayerHitBanana{"OnTakeBananaEffect"};    // true for upgraded bananas
// Value: the slot of the car that blocked the attack.
inline constexpr Event<int32_t> IceFieldDefended{"SendTCP_DefenceSuccess"};

// Values: the skill's code, whether the item is upgraded, its user's slot, position and rotation of
// both gates, the distance between them in metres, and 0.
inline constexpr Event<int32_t, bool, int32_t, glm::vec3, glm::quat, glm::vec3, glm::quat, float,
                       float>
    WarpGatesOpened{"SendTCP_UseItemWarp"};
}    // namespace game
