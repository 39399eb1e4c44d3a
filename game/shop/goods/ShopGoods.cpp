/*
 * Turns the rows of the server's shop table into the goods that a shop menu lists, and answers
 * questions about such goods. GoodsOf passes each row through TypeOfProduct, which both decides
 * whether the menu lists the row and supplies its item type. IsOwned and SharedTableOf work from
 * their argument and keep no state, so they can be called in any order.
 */
#include "game/shop/goods/ShopGoods.h"

#include "game/player/YxDataManager.h"
#include "game/player/YxInventory.h"
#include "game/player/YxShareData.h"

namespace game
{
namespace
{
constexpr int32_t SellTypeForSale = 1;

// Returns the product's type, or null if this menu doesn't list the product. Car goods are listed
// even if their data is missing.
std::optional<int32_t> TypeOfProduct(ShopMenuType menu, eSHOP_TYPE kind, int32_t index)
{
    const YxDataManager& cache = YxDataManager::Get();
    if (menu == ShopMenuType::Character)
    {
        const auto driver = cache.GetItemData(eSHARE_INDEX::CHARACTER, index);
        // The driver is looked up before the kind is checked, so a car's row may find a driver
        // with the same index. The test of the kind discards it.
        return kind == eSHOP_TYPE::CHARACTER && driver ? std::optional(driver->Type())
                                                       : std::nullopt;
    }
    const auto body = cache.GetItemData(eSHARE_INDEX::CAR, index);
    switch (kind)
    {
    case eSHOP_TYPE::CAR_SET:
        // 0 is a value here, not null. A car set without data is therefore listed with type 0,
        // while a driver without data is left out.
        return body && cache.GetItemData(eSHARE_INDEX::CAR_SET, index) ? body->Type() : 0;
    case eSHOP_TYPE::CAR:
        return body ? body->Type() : 0;
    case eSHOP_TYPE::SPOILER:
    case eSHOP_TYPE::TIRE:
        return 0;
    default:
        return std::nullopt;
    }
}
}    // namespace

std::vector<tagShopItemInfo> GoodsOf(ShopMenuType menu)
{
    std::vector<tagShopItemInfo> goods;
    for (const YxNetwork::S_SHOP& row : YxShareData::sShopList)
    {
        const eSHOP_TYPE kind = eSHOP_TYPE(row.product_type);
        // Tests whether there is a type, not its value, so type 0 passes. Mind the indices:
        // row.buy_index becomes itemIndex, which finds the item's data and owner state, while
        // row.index becomes buyIndex, which the purchase request sends.
        if (const auto type = TypeOfProduct(menu, kind, row.buy_index);
            type && row.sell_type == SellTypeForSale)
            goods.push_back({.menuType = menu,
                             .shopType = kind,
                             .itemIndex = row.buy_index,
                             .info = row.name,
                             .iconName = row.icon,
                             .itemType = *type,
                             .sellGold = row.sell_price,
                             .sellStar = row.sell_price,
                             .buyIndex = row.index});
    }
    return goods;
}

bool IsOwned(const tagShopItemInfo& goods)
{
    const bool isCar = goods.menuType == ShopMenuType::Car;
    return YxInventory::Get().IsOwnedItem(isCar ? eRESOURCE_INDEX::CAR : eRESOURCE_INDEX::CHARACTER,
                                          goods.itemIndex);
}

eSHARE_INDEX SharedTableOf(eSHOP_TYPE kind)
{
    switch (kind)
    {
    case eSHOP_TYPE::CAR:
        return eSHARE_INDEX::CAR;
    case eSHOP_TYPE::SPOILER:
        return eSHARE_INDEX::SPOILER;
    case eSHOP_TYPE::TIRE:
        return eSHARE_INDEX::TIRE;
    // CHARACTER ends up here too, so call this only for car goods.
    default:
        return eSHARE_INDEX::CAR_SET;
    }
}
}    // namespace game
