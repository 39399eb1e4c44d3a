// Events that lists of owned items send to the screens around them.
#pragma once

#include "game/core/Event.h"
#include "game/player/YxInvenItem.h"

namespace game
{
inline constexpr ScreenEvent<> ItemSelected{"OnInventoryScrollItemSelected"};    // see YxInventory

// The item, and the set to put it into.
inline constexpr ScreenEvent<InvenItem, int64_t> EquipAsked{"RequestEquip"};

// --- the garage's list of chips ---
// Whether to force it closed, and whether to force it open; toggles if both are false.
inline constexpr ScreenEvent<bool, bool> ChipListTurned{"OnAnmationChipInventory"};
inline constexpr ScreenEvent<bool> ChipListOpen{"OnMyRoomMenuChipInventory"};
inline constexpr ScreenEvent<eRESOURCE_INDEX> ChipSocketChosen{"OnFilterChipInventory"};
inline constexpr ScreenEvent<InvenItem> ChipTapped{"OnItemDetailInfoPopup"};
}    // namespace game
