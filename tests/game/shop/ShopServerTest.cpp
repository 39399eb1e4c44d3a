// Purchases with the real server.
#include "engine/widget/control/Button.h"
#include "game/player/YxInventory.h"
#include "game/player/YxUserInfo.h"
#include "game/screens/ServerWait.h"
#include "game/shop/chests/ChestOpenAnimationPopupUI.h"
#include "game/shop/chests/UserChestMenuUI.h"
#include "game/shop/coupons/CouponPopupUI.h"
#include "game/shop/goods/ShopMenuUI.h"
#include "game/shop/goods/ShopPurchasePopupUI.h"
#include "game/ui/YxUIMgr.h"
#include "tests/game/scenes/WholeGame.h"

using namespace game;

// Starts the whole game for a test and goes to the lobby. The helpers bring a purchase, a chest or
// a coupon to the point just before its request, so that the test itself decides how the button is
// clicked and whether the server is still there.
class Paying : public WholeGame
{
protected:
    void SetUp() override
    {
        WholeGame::SetUp();
        GoToLobby();
    }

    // The argument is a comma-separated list of JSON steps without the brackets, which are added
    // here. The steps run at real pace because the server's answers take real time.
    testing::AssertionResult Steps(const std::string& steps)
    {
        return Play(R"({ "pace": "real", "timeout": 30, "steps": [)" + steps + "] }");
    }
    // Clicks the button even if something covers it, such as the spinner.
    template <class Popup> static void Click(const char* name, int times = 1)
    {
        // The popup must already be open. The handler runs directly, without a touch, and no frame
        // passes between two clicks, so the second one comes before an answer to the first can be
        // handled.
        const engine::SceneObject& popup = YxUIMgr::Get()->GetOpenedUI<Popup>()->Object();
        const engine::Button& button = *popup.FindBelow(name)->Get<engine::Button>();
        for (; times > 0; --times)
            button.m_OnClick.Run(button);
    }
    static int32_t Gold() { return YxUserInfo::Get().Account().Gold(); }

    // Opens the purchase popup for the first driver that the player doesn't own.
    tagShopItemInfo OpenPurchase()
    {
        const std::vector<tagShopItemInfo> drivers = GoodsOf(ShopMenuType::Character);
        // At least one driver must still be for sale, since the result is used as an element
        // further down.
        const auto first = std::ranges::find_if_not(drivers, IsOwned);
        YxUIMgr::Get()->ShowMenu<ShopMenuUI>();
        // The script counts from one: if the player owns the first two drivers, the offset is 2
        // and the third item is tapped. This relies on the tab listing the goods in the order of
        // GoodsOf.
        EXPECT_TRUE(Steps(R"({ "tap": "DriversTab" }, { "tap": "Goods", "nth": )" +
                          std::to_string(first - drivers.begin() + 1) +
                          R"( }, { "tap": "BuyForGold" }, { "shown": "Sum" })"));
        return *first;
    }
    // Stops as soon as the button for opening is shown, and leaves the click to the caller.
    void OpenWaitingChest()
    {
        YxUIMgr::Get()->ShowMenu<UserChestMenuUI>();
        EXPECT_TRUE(Steps(R"({ "tap": "Waiting" }, { "tap": "Ok" }, { "shown": "OpenButton" })"));
    }
    // Types the code but doesn't confirm it. The popup stays open with its Ok button unused.
    void EnterCoupon()
    {
        YxUIMgr::Get()->ShowPopup<CouponPopupUI>(nullptr);
        EXPECT_TRUE(Steps(R"({ "tap": "Serial" }, { "type": "WELCOME2KARTS" })"));
    }
};

TEST_F(Paying, ADoubleTapSendsOneRequest)
{
    const int32_t before = Gold();
    const tagShopItemInfo driver = OpenPurchase();
    Click<ShopPurchasePopupUI>("Ok", 2);
    ASSERT_TRUE(Steps(
        R"({ "shown": "BasicPopupUI", "textKey": "Msg_PurchaseComplete" }, { "tap": "BasicPopupUI/Ok" },
                         { "gone": "BasicPopupUI" }, { "gone": "ShopPurchasePopupUI" })"));
    // The balance must fall by exactly one price. With 1000 gold and a price of 300 it has to
    // reach 700; a second purchase would lead to 400.
    RunUntil([&] { return Gold() == before - driver.sellGold; });

    OpenWaitingChest();
    Click<ChestOpenAnimationPopupUI>("OpenButton", 2);
    ASSERT_TRUE(Steps(R"({ "tap": "Exit" }, { "gone": "Exit" }, { "gone": "Waiting" })"));

    EnterCoupon();
    Click<CouponPopupUI>("Ok", 2);
    ASSERT_TRUE(Steps(R"({ "tap": "Exit" }, { "gone": "Exit" })"));
    EXPECT_EQ(engine::ReadFile(Server().LogFile()).value_or("").find("refused"), std::string::npos);
}

TEST_F(Paying, WithoutTheServerAMessageComesTheSpinnerGoesAndNothingIsPaid)
{
    const int32_t before = Gold();
    const Web& web = *ServerWait::WebClient();
    const tagShopItemInfo driver = OpenPurchase();
    // All three popups are opened while the server still runs, and lie on top of each other
    // afterwards. That is why the buttons are then run through Click and not tapped.
    OpenWaitingChest();
    EnterCoupon();
    Server().Kill();

    // The three requests fail in different ways: the coupon popup shows the message in its own
    // text, the purchase popup stays open below a system message, and the chest's animation gives
    // way to the question that came before it.
    Click<CouponPopupUI>("Ok");
    ASSERT_TRUE(Steps(
        R"({ "shown": "Wrong", "textKey": "Msg_CommonError_NoAnswer" }, { "gone": "Spinner" })"));
    Click<ShopPurchasePopupUI>("Ok");
    ASSERT_TRUE(Steps(
        R"({ "shown": "System", "textKey": "Msg_CommonError_NoAnswer" }, { "gone": "Spinner" },
                         { "shown": "ShopPurchasePopupUI" })"));
    Click<ChestOpenAnimationPopupUI>("OpenButton");
    ASSERT_TRUE(Steps(
        R"({ "gone": "ChestOpenAnimationPopupUI" }, { "shown": "System", "textKey": "Msg_UnstableNetwork" },
                         { "gone": "Spinner" }, { "shown": "ChestOpenConfirmPopupUI" })"));

    // A listener left behind would still react to a later answer, although its popup has given up
    // waiting.
    EXPECT_TRUE(web.OnPurchaseListeners.IsEmpty());
    EXPECT_TRUE(web.OnResponseRequestChestOpenListeners.IsEmpty());
    EXPECT_FALSE(IsOwned(driver));
    EXPECT_EQ(Gold(), before);
}

// Simulates a lost response to a purchase: only the reloaded garage shows what the player owns.
TEST_F(Paying, PurchasesWithALostResponseAreNotOfferedAgain)
{
    Web& web = *ServerWait::WebClient();
    const tagShopItemInfo driver = OpenPurchase();
    // The request bypasses the popup's button, so the popup isn't waiting for the answer and
    // learns of the purchase through the reload alone.
    web.ReqBuyItem(driver.shopType, driver.buyIndex);
    RunUntil([&] { return IsOwned(driver); });
    // The reload is announced by hand, and only after the driver has arrived in the inventory,
    // because the screens compare their goods with it at that moment.
    web.OnGarageReloadedListeners();
    ASSERT_TRUE(
        Steps(R"({ "gone": "ShopPurchasePopupUI" }, { "gone": "BasicPopupUI", "timeout": 0.1 },
                         { "shown": "Owned", "nth": 2 })"));

    YxUIMgr::Get()->ShowMenu<UserChestMenuUI>();
    ASSERT_TRUE(Steps(R"({ "tap": "Waiting" }, { "shown": "Question" })"));
    // Emptying the slot locally has the same effect as a chest that was opened without the screen
    // hearing of it. The reload must then close the question and remove the waiting chest.
    YxInventory::Get().ClearInventoryBySlot(eRESOURCE_INDEX::CHEST);
    web.OnGarageReloadedListeners();
    ASSERT_TRUE(Steps(R"({ "gone": "Question" }, { "gone": "Waiting" })"));
}
