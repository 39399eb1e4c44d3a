// What lists of owned goods tell the screens around them.
#pragma once

#include "game/core/Event.h"
#include "game/player/YxInvenItem.h"

namespace game
{
inline constexpr ScreenEvent<> ItemSelected{"OnInventoryScrollItemSelected"};    // see YxInventory

inline constexpr ScreenEvent<InvenItem, int64_t> EquipAsked{"RequestEquip"};    // into that set

// --- the garage's list of chips ---
// It must close, or it must open; neither: the other way.
inline constexpr ScreenEvent<bool, bool> ChipListTurned{"OnAnmationChipInventory"};
inline constexpr ScreenEvent<bool> ChipListOpen{"OnMyRoomMenuChipInventory"};
inline constexpr ScreenEvent<eRESOURCE_INDEX> ChipSocketChosen{"OnFilterChipInventory"};
inline constexpr ScreenEvent<InvenItem> ChipTapped{"OnItemDetailInfoPopup"};
}    // namespace game
