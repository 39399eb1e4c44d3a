// Events between the list of chips and the upgrade slots.
#pragma once

#include "game/core/Event.h"
#include "game/player/YxInvenItem.h"

namespace game
{
inline constexpr ScreenEvent<InvenItem> EnchantChipSelected{"OnSelectEnchantInventoryScrollItem"};
inline constexpr ScreenEvent<InvenItem> EnchantChipDeselected{"OnCancelEnchantInventoryScrollItem"};
inline constexpr ScreenEvent<InvenItems> EnchantChipsAutoSelected{"OnAutoSelectEnchantItem"};

// --- requests to reset or refresh the slots or the list ---
inline constexpr ScreenEvent<> EnchantSlotsResetRequested{"OnResetEnchantItemInfo"};
inline constexpr ScreenEvent<> EnchantListResetRequested{"OnResetEnchantInventoryScrollView"};
inline constexpr ScreenEvent<> EnchantListRefreshRequested{"OnRefreshEnchantInvenotry"};
}    // namespace game
