#pragma once

#include "game/data/tagShopItemInfo.h"
#include "game/player/YxItemData.h"

namespace game
{
struct YxCommonMoneyInfo
{
    // Stars are the account's diamonds. Products can only be bought with gold.
    DESCRIBED_NESTED_ENUM(Type, Gold, Star)
};
// For each currency, the text key for an amount and the icon.
ENUM_DESCRIPTIONS(YxCommonMoneyInfo::Type, {Gold, "FText_Gold", "Icon_Gold"},
                  {Star, "FText_Star", "Icon_Star"})

// The products the server's table lists for a shop menu, in table order.
std::vector<tagShopItemInfo> GoodsOf(ShopMenuType menu);

// Spoilers, tyres and car sets count as owned if the car of the same index is owned.
bool IsOwned(const tagShopItemInfo& goods);
eSHARE_INDEX SharedTableOf(eSHOP_TYPE kind);
}    // namespace game
