// Sample purchases, chests, coupons and notices.
#pragma once

#include "game/devtools/screens/BaseDummyData.h"
#include "game/screens/popups/YxWhiteListPopupUI.h"
#include "game/shop/chests/ChestOpenConfirmPopupUI.h"
#include "game/shop/coupons/CouponAnimationPopupUI.h"
#include "game/shop/goods/ShopPurchasePopupUI.h"

namespace game
{
// Opens the shop first, because the popup shows the shop's model.
class ShopPurchaseDummyData : public BasePopupDummyData<ShopPurchasePopupUI::ShopPurchasePopupInfo>
{
    COMPONENT(ShopPurchaseDummyData, BasePopupDummyData)

public:
    void Initialize() override;
    // Takes the first of the shop's cars, or a default item if there are none.
    ShopPurchasePopupUI::ShopPurchasePopupInfo GetDummyPopupInfo() override;

private:
    // Independent of the item, so the same car can be shown with another type of money.
    YxCommonMoneyInfo::Type moneyType = YxCommonMoneyInfo::Type::Gold;
};

// Asks whether to open one of the account's chests.
class ChestOpenConfirmDummyData : public BasePopupDummyData<ChestOpenConfirmPopupUI::PopupInfo>
{
    COMPONENT(ChestOpenConfirmDummyData, BasePopupDummyData)

public:
    // Looks the chest up on each call, so the account's inventory has to be filled by then.
    ChestOpenConfirmPopupUI::PopupInfo GetDummyPopupInfo() override;

private:
    // Used for the lookup and also passed to the popup, so both mean the same slot.
    int slotIndex = 0;
};

// Passes on a fixed list of rewards. Nothing is added to the account's inventory here.
class CouponRewardsDummyData : public BasePopupDummyData<CouponAnimationPopupUI::PopupInfo>
{
    COMPONENT(CouponRewardsDummyData, BasePopupDummyData)

public:
    CouponAnimationPopupUI::PopupInfo GetDummyPopupInfo() override;

private:
    std::vector<YxNetwork::NetChestItems> itemlist;
};

// Passes the address on without checking it; it is empty until set.
class WebViewDummyData : public BasePopupDummyData<WebViewPopupInfo>
{
    COMPONENT(WebViewDummyData, BasePopupDummyData)

public:
    WebViewPopupInfo GetDummyPopupInfo() override;

private:
    std::string url;
};

// Passes on three independent texts. Even the time is finished text, not worked out from a clock.
class BulletinDummyData : public BasePopupDummyData<YxWhiteListPopupUI::WhiteListPopupInfo>
{
    COMPONENT(BulletinDummyData, BasePopupDummyData)

public:
    YxWhiteListPopupUI::WhiteListPopupInfo GetDummyPopupInfo() override;

private:
    std::string titleText;
    std::string timeText;
    std::string rawMainText;
};

// For scripts: empties the shop until the game exits.
class EmptyShelves : public engine::Component
{
    COMPONENT(EmptyShelves, engine::Component)

protected:
    // Runs once, on creation, so goods that are added to the list later stay there.
    void OnCreate() override;
};
}    // namespace game
