// What the shop's screens need to know of goods and of money.
#pragma once

#include "game/data/tagShopItemInfo.h"
#include "game/player/YxItemData.h"

namespace game
{
struct YxCommonMoneyInfo
{
    DESCRIBED_NESTED_ENUM(Type, Gold, Star)    // stars are paid with the account's diamonds
};
// The key of a text for an amount, and the icon.
ENUM_DESCRIPTIONS(YxCommonMoneyInfo::Type, {Gold, "FText_Gold", "Icon_Gold"},
                  {Star, "FText_Star", "Icon_Star"})

// What the server's table offers in a menu, in its order.
std::vector<tagShopItemInfo> GoodsOf(ShopMenuType menu);

bool IsOwned(const tagShopItemInfo& goods);    // all goods for cars go by the body of their index
eSHARE_INDEX ShareKindOfCarGoods(eSHOP_TYPE kind);
}    // namespace game
