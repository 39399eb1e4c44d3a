// Events that lists of owned items send to the screens around them.
#pragma once

#include "game/core/Event.h"
#include "game/player/YxInvenItem.h"

namespace game
{
// YxInventory holds the selection.
inline constexpr ScreenEvent<> ItemSelected{"OnInventoryScrollItemSelected"};

// Values: the item, and the set to put it into.
inline constexpr ScreenEvent<InvenItem, int64_t> EquipAsked{"RequestEquip"};

// --- the garage's list of chips ---
// Values: force it closed, force it open. Toggles the list if both are false.
inline constexpr ScreenEvent<bool, bool> ChipListTurned{"OnAnmationChipInventory"};
inline constexpr ScreenEvent<bool> ChipListOpen{"OnMyRoomMenuChipInventory"};
inline constexpr ScreenEvent<eRESOURCE_INDEX> ChipSocketChosen{"OnFilterChipInventory"};
inline constexpr ScreenEvent<InvenItem> ChipTapped{"OnItemDetailInfoPopup"};
}    // namespace game
