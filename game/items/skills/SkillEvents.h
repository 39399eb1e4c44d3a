// Events about driver skills and part skills.
#pragma once

#include "game/core/Event.h"
#include "game/items/skills/YxCharSkills.h"

namespace game
{
// --- messages to the player; nothing shows them ---
inline constexpr Event<> LastSpurtMessage{"EVENT_UI_PASSIVE_MESSAGE_LASTSPURT"};
inline constexpr Event<> LapBoosterMessage{"EVENT_UI_PASSIVE_MESSAGE_LAPBOOSTER"};
inline constexpr Event<> RaceBegunMessage{"EVENT_UI_ACCEL_MESSAGE"};

inline constexpr Event<> SkillSlotUnused{"EVENT_UI_DEACTIVE_CONSUME_SLOT"};
inline constexpr Event<YxCharSkills::TYPE> SkillBonusDue{"EVENT_CONSUME_ITEM_APPLY"};

// Only sent by tests. Values: the PARTS_FUNC whose chance is rolled (as an integer), the car, the
// new item's slot.
inline constexpr Event<int32_t, YxVehicleBase&, int32_t> ItemReceived{
    "ON_EVENT_ITEM_GET_PARTS_FUNCTION"};
}    // namespace game
