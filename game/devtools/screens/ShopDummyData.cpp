/*
 * Builds the info for the shop's popups. Coupons, web pages and bulletins copy their fields,
 * whereas a purchase takes its item from the goods on sale and a chest comes from the account's
 * inventory.
 */
#include "game/devtools/screens/ShopDummyData.h"

#include "game/player/YxInventory.h"
#include "game/player/YxShareData.h"
#include "game/shop/goods/ShopMenuUI.h"
#include "game/ui/YxUIMgr.h"

namespace game
{
DESCRIBE(ShopPurchaseDummyData, moneyType)
DESCRIBE(ChestOpenConfirmDummyData, slotIndex)
DESCRIBE(CouponRewardsDummyData, itemlist)
DESCRIBE(WebViewDummyData, url)
DESCRIBE(BulletinDummyData, titleText, timeText, rawMainText)
DESCRIBE(EmptyShelves)

void ShopPurchaseDummyData::Initialize()
{
    YxUIMgr::Get()->ShowMenu<ShopMenuUI>();
}

ShopPurchasePopupUI::ShopPurchasePopupInfo ShopPurchaseDummyData::GetDummyPopupInfo()
{
    const std::vector<tagShopItemInfo> cars = GoodsOf(ShopMenuType::Car);
    // Without any cars on sale, a default item stands in, since front() must not be called on an
    // empty vector.
    return ShopPurchasePopupUI::ShopPurchasePopupInfo(
        cars.empty() ? tagShopItemInfo() : cars.front(), moneyType);
}

ChestOpenConfirmPopupUI::PopupInfo ChestOpenConfirmDummyData::GetDummyPopupInfo()
{
    ChestOpenConfirmPopupUI::PopupInfo info;
    info.slotIndex = slotIndex;
    // The game mode isn't set here: the lookup uses the one PopupInfo starts with, so the chest
    // matches the mode that the popup receives.
    info.chestItem = YxInventory::Get().GetChestInvenItem(info.gameMode, slotIndex);
    return info;
}

CouponAnimationPopupUI::PopupInfo CouponRewardsDummyData::GetDummyPopupInfo()
{
    CouponAnimationPopupUI::PopupInfo info;
    info.itemlist = itemlist;
    return info;
}

WebViewPopupInfo WebViewDummyData::GetDummyPopupInfo()
{
    WebViewPopupInfo info;
    info.url = url;
    return info;
}

YxWhiteListPopupUI::WhiteListPopupInfo BulletinDummyData::GetDummyPopupInfo()
{
    YxWhiteListPopupUI::WhiteListPopupInfo info;
    info.titleText = titleText;
    info.timeText = timeText;
    info.rawMainText = rawMainText;
    return info;
}

void EmptyShelves::OnCreate()
{
    // The list is static, so destroying this component doesn't bring the goods back.
    YxShareData::sShopList.clear();
}
}    // namespace game
