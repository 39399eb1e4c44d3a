// Helpers for the shop's goods and prices.
#pragma once

#include "game/data/tagShopItemInfo.h"
#include "game/player/YxItemData.h"

namespace game
{
struct YxCommonMoneyInfo
{
    DESCRIBED_NESTED_ENUM(Type, Gold, Star)    // stars are paid with the account's diamonds
};
// The text key of an amount, and the icon.
ENUM_DESCRIPTIONS(YxCommonMoneyInfo::Type, {Gold, "FText_Gold", "Icon_Gold"},
                  {Star, "FText_Star", "Icon_Star"})

// What the server's table offers in a menu, in the table's order.
std::vector<tagShopItemInfo> GoodsOf(ShopMenuType menu);

// Car goods are all looked up by the body of their index.
bool IsOwned(const tagShopItemInfo& goods);
eSHARE_INDEX ShareKindOfCarGoods(eSHOP_TYPE kind);
}    // namespace game
