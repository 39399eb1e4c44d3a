// What items tell of their use and their hits.
#pragma once

#include "game/core/Event.h"
#include "game/items/DqItemType.h"

namespace game
{
// The player is attacked: by the car of this slot, false, with this item.
inline constexpr Event<int32_t, bool, DqItemType> ItemWarning{"EVENT_UI_WARNING"};

inline constexpr Event<bool> PlayerSlipped{"OnTakeBananaEffect"};    // true: an upgraded banana
inline constexpr Event<int32_t> IceFieldDefended{"SendTCP_DefenceSuccess"};    // the car's slot

// The item's code, whether it is upgraded, its user's slot, place and rotation of both gates, the
// metres between them, and 0.
inline constexpr Event<int32_t, bool, int32_t, glm::vec3, glm::quat, glm::vec3, glm::quat, float,
                       float>
    WarpGatesOpened{"SendTCP_UseItemWarp"};
}    // namespace game
