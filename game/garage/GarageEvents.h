// Events between the menus, lists and popups that show owned items.
#pragma once

#include "game/core/Event.h"
#include "game/player/YxInvenItem.h"

namespace game
{
// Carries no item, because YxInventory holds the selection.
inline constexpr ScreenEvent<> ItemSelected{"OnInventoryScrollItemSelected"};

// Values: the item, and the index of the equipment set that receives it.
inline constexpr ScreenEvent<InvenItem, int64_t> EquipRequested{"RequestEquip"};

// --- the garage's list of chips ---
// Values: whether to force the list closed, and whether to force it open. If both are false, the
// list toggles.
inline constexpr ScreenEvent<bool, bool> ChipListToggleRequested{"OnAnmationChipInventory"};
inline constexpr ScreenEvent<bool> ChipListOpenChanged{"OnMyRoomMenuChipInventory"};
inline constexpr ScreenEvent<eRESOURCE_INDEX> ChipSocketChosen{"OnFilterChipInventory"};
inline constexpr ScreenEvent<InvenItem> ChipTapped{"OnItemDetailInfoPopup"};
}    // namespace game
