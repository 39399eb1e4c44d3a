// Between the list of chips and the slots in which they are enchanted.
#pragma once

#include "game/core/Event.h"
#include "game/player/YxInvenItem.h"

namespace game
{
inline constexpr ScreenEvent<InvenItem> EnchantChipSelected{"OnSelectEnchantInventoryScrollItem"};
inline constexpr ScreenEvent<InvenItem> EnchantChipCancelled{"OnCancelEnchantInventoryScrollItem"};
inline constexpr ScreenEvent<InvenItems> EnchantChipsFound{"OnAutoSelectEnchantItem"};

// --- something must be shown anew ---
inline constexpr ScreenEvent<> EnchantSlotsReset{"OnResetEnchantItemInfo"};
inline constexpr ScreenEvent<> EnchantListReset{"OnResetEnchantInventoryScrollView"};
inline constexpr ScreenEvent<> EnchantListChanged{"OnRefreshEnchantInvenotry"};
}    // namespace game
