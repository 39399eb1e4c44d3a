/*
 * Checks the shop against a small table of goods: which rows each menu takes, what its tabs,
 * filter and selection show, and how the model view and the purchase popup use the showroom. SetUp
 * fills the table with two karts and two drivers, and a test adds or replaces rows before it opens
 * the shop. Scripts of taps then drive the menu, while the texts of its cells, the cameras and the
 * loaded models show the result.
 */
#include "engine/render/Camera.h"
#include "engine/widget/picture/TextureWidget.h"
#include "game/data/YxGlobals.h"
#include "game/player/YxDataManager.h"
#include "game/player/YxShareData.h"
#include "game/shop/goods/ShopMenuUI.h"
#include "game/shop/goods/ShopPurchasePopupUI.h"
#include "game/showroom/YxDisplayModelController.h"
#include "game/ui/tweens/YxTweenAnimation.h"
#include "tests/game/shop/ShopScreensTest.h"

using namespace game;
using enum eSHOP_TYPE;

class GoodsMenus : public ShopScreensTest
{
protected:
    void SetUp() override
    {
        ShopScreensTest::SetUp();
        // The table is shared by the whole program, so rows of an earlier test have to go first.
        YxShareData::sShopList.clear();
        // The menus are expected to keep this order, with Two before One. One and Fox already
        // belong to the player, so they appear without a price.
        Offer(CAR_SET, 2, "Two", 1000);
        Offer(CAR_SET, 1, "One", 500);
        Offer(CHARACTER, 1, "Fox", 400);
        Offer(CHARACTER, 2, "Panda", 3000);
    }

    // Returns the new row so that a test can change a field. Use it at once, because adding
    // another row may move it.
    static YxNetwork::S_SHOP& Offer(eSHOP_TYPE kind, int32_t index, std::string name, int32_t price)
    {
        YxNetwork::S_SHOP& row = YxShareData::sShopList.emplace_back();
        // The row is already counted here, so the first one gets 101 and Panda, the fourth, gets
        // 104.
        row.index = 100 + int32_t(YxShareData::sShopList.size());
        row.name = std::move(name);
        row.icon = "Icon_Car";
        row.sell_type = 1;
        row.sell_price = price;
        row.product_type = int32_t(kind);
        row.buy_index = index;
        return row;
    }
    ShopMenuUI& Open()
    {
        ShopMenuUI& shop = *Screens().ShowMenu<ShopMenuUI>();
        // Gives the menu a second to finish opening before its cells and cameras are checked.
        Wait(1);
        return shop;
    }
    static YxDisplayModelController& Showroom() { return *YxGlobals::DisplayModelController; }
    static int32_t TypeOfCar(int32_t index)
    {
        return YxDataManager::Get().GetItemData(eSHARE_INDEX::CAR, index)->Type();
    }
    static float AlphaOf(const char* anchor)
    {
        return Below(anchor).Get<engine::Widget>()->Alpha();
    }
};

TEST_F(GoodsMenus, EachMenuTakesItsOwnRowsOfTheTable)
{
    // There is no item with index 77, here or among the drivers below.
    Offer(CAR_SET, 77, "NoSet", 1);
    Offer(CAR, 2, "Body", 1);
    Offer(TIRE, 2, "Tire", 1);
    Offer(CHARACTER, 77, "Nobody", 1);
    Offer(CHIP, 101, "Chip", 1);
    Offer(CAR_SET, 3, "NotForSale", 1).sell_type = 2;

    using Listed = std::vector<std::pair<std::string, int32_t>>;
    Listed cars;
    for (const tagShopItemInfo& goods : GoodsOf(ShopMenuType::Car))
        cars.emplace_back(goods.info, goods.itemType);
    // Sets, single cars and tires share this menu, in table order. The chip is left out, and so is
    // the row with sell type 2. Goods without data and tires get type 0.
    EXPECT_EQ(cars, (Listed{{"Two", TypeOfCar(2)},
                            {"One", TypeOfCar(1)},
                            {"NoSet", 0},
                            {"Body", TypeOfCar(2)},
                            {"Tire", 0}}));

    const std::vector<tagShopItemInfo> drivers = GoodsOf(ShopMenuType::Character);
    // Unlike the car menu, this one drops a row without data: Nobody is missing.
    ASSERT_EQ(drivers.size(), 2u);
    // The item index comes from the goods, while the buy index is that of the table row. The
    // single price of the row counts for both currencies.
    EXPECT_EQ(std::tie(drivers[1].itemIndex, drivers[1].buyIndex, drivers[1].sellGold,
                       drivers[1].sellStar),
              std::make_tuple(2, 104, 3000, 3000));
}

TEST_F(GoodsMenus, BothTabsListTheSameAndOnlyWhatIsNotOwnedCanBeBought)
{
    const engine::LogCapture log;
    Open();
    EXPECT_EQ(TextsOfCells("Cards"), "Two 1000|One|||||");
    // The first item is selected on opening. Tapping an empty cell leaves One selected, and
    // changing the tab selects the first item again.
    ASSERT_TRUE(Play(R"([ { "shown": "BuyForGold", "text": "1000" }, { "gone": "BuyForStars" },
        { "tap": "Goods", "text": "One" }, { "gone": "BuyForGold" }, { "shown": "Yours" },
        { "tap": "Goods", "nth": 4 }, { "shown": "Yours" },
        { "tap": "GalleryTab" }, { "shown": "BuyForGold", "text": "1000" } ])"));
    // The same goods as on the first tab, but without prices.
    EXPECT_EQ(TextsOfCells("Cards"), "Two|One|||||");

    ASSERT_TRUE(Play(R"([ { "tap": "DriversTab" }, { "gone": "CarView" } ])"));
    EXPECT_TRUE(Below("Skill1").Get<YxTweenAnimation>()->tween.IsPlaying());
    ASSERT_TRUE(Play(R"([ { "shown": "Yours" },
        { "tap": "Goods", "text": "Panda" }, { "shown": "BuyForGold", "text": "3000" } ])"));
    EXPECT_EQ(TextsOfCells("Cards"), "Fox|Panda 3000|||||");
    // Selecting a driver also loads the model in the showroom.
    EXPECT_EQ(Showroom().Character()->LoadedIndex(), 2);
    EXPECT_EQ(log.Text(), "");
}

TEST_F(GoodsMenus, FilterShowsOneTypeAndIsResetByChangingTabs)
{
    // If both karts had the same type, the filter would show both and the test would prove
    // nothing.
    ASSERT_NE(TypeOfCar(1), TypeOfCar(2));
    const std::string filter = R"({ "tap": "Filter)" + std::to_string(TypeOfCar(1)) + R"(" })";
    Open();
    // The short wait lets the list of filters open before one of them is tapped.
    ASSERT_TRUE(
        Play(R"([ { "tap": "Pill" }, { "wait": 0.4 }, )" + filter + R"(, { "shown": "Yours" } ])"));
    EXPECT_EQ(TextsOfCells("Cards"), "One||||||");

    // The type of a kart must not filter the drivers, so both are listed.
    ASSERT_TRUE(Play(R"([ { "tap": "DriversTab" }, { "wait": 0.1 } ])"));
    EXPECT_EQ(TextsOfCells("Cards"), "Fox|Panda 3000|||||");

    // The filter is set again and its list closed with the arrow. The label then names a type,
    // until the change to the other tab brings back "Text_All" and both karts.
    ASSERT_TRUE(Play(R"([ { "tap": "KartsTab" }, )" + filter +
                     R"(, { "tap": "FilterArrow" }, { "wait": 0.4 },
        { "gone": "CurrentFilter", "textKey": "Text_All" },
        { "tap": "PricesTab" }, { "shown": "CurrentFilter", "textKey": "Text_All" } ])"));
    EXPECT_EQ(TextsOfCells("Cards"), "Two 1000|One|||||");
}

TEST_F(GoodsMenus, EmptyShopOpensTheGalleryTabAndShowsSoldOut)
{
    // Only a driver is left, so both kart tabs are empty while the drivers' tab still has
    // something to sell.
    YxShareData::sShopList.clear();
    Offer(CHARACTER, 2, "Panda", 3000);
    const engine::LogCapture log;
    Open();
    // With no kart for sale, the shop starts on the gallery tab. The other tab can still be
    // opened, and reports that it is sold out too.
    ASSERT_TRUE(Play(
        R"([ { "shown": "GalleryTab/On" }, { "shown": "SoldOut", "textKey": "Msg_ShopSoldOut" },
        { "gone": "BuyForGold" }, { "gone": "CarName" },
        { "tap": "PricesTab" }, { "shown": "PricesTab/On" }, { "wait": 0.1 }, { "shown": "SoldOut" },
        { "tap": "DriversTab" }, { "gone": "SoldOut" }, { "shown": "BuyForGold" },
        { "tap": "KartsTab" }, { "shown": "SoldOut" }, { "gone": "BuyForGold" } ])"));
    EXPECT_EQ(log.Text(), "");
}

TEST_F(GoodsMenus, AnOfferWithoutDataOrIconIsListedButCantBeSelected)
{
    Offer(CAR_SET, 77, "NoSet", 5).icon = "Nowhere";
    Open();
    const engine::LogCapture log;
    // The tap must not change the selection: the price shown is still that of Two.
    ASSERT_TRUE(Play(R"([ { "tap": "Goods", "text": "NoSet" }, { "wait": 0.1 },
                          { "shown": "BuyForGold", "text": "1000" } ])"));
    // The first and the last position are equal if the message appears no more than once, so it
    // must not be repeated.
    EXPECT_EQ(log.Text().find("ID : 77"), log.Text().rfind("ID : 77"));
}

TEST_F(GoodsMenus, TheModelViewHidesTheListAndGivesDriversTheirPoses)
{
    const engine::Handle shop = Open();
    const engine::SceneObject& camera = Showroom().modelCamera->Object();
    // Drivers come second because the loop stays in the same shop and only changes the tab.
    for (const bool isDriver : {false, true})
    {
        if (isDriver)
        {
            ASSERT_TRUE(Play(R"([ { "tap": "DriversTab" }, { "wait": 1 } ])"));
        }
        shop->ToggleModelView();
        Wait(2);
        // After the move, the camera must have arrived at the position that the shop gives for the
        // current model.
        EXPECT_LT(glm::distance(camera.LocalPosition(), shop->GetCurrentTransformInfo()), 0.01f);
        EXPECT_EQ(AlphaOf("Anchor - Right"), 0);
        // Only drivers have poses, so the buttons for them stay hidden for a kart.
        EXPECT_EQ(AlphaOf("Anchor - BottomRight"), isDriver ? 1 : 0);
        if (isDriver)
        {
            ASSERT_TRUE(Play(R"([ { "tap": "btn_Pose3" } ])"));
            EXPECT_EQ(Showroom().Character()->CurrentAnimationName(), "Idle2");
        }
        // The first press of the back button only leaves the model view and brings the list back.
        // The press after the loop closes the shop.
        EXPECT_TRUE(shop->HandleBackButton());
        Wait(1);
        EXPECT_EQ(AlphaOf("Anchor - Right"), 1);
        EXPECT_EQ(AlphaOf("Anchor - BottomRight"), 0);
    }
    shop->HandleBackButton();
    Wait(1);
    EXPECT_EQ(ShopMenuUI::Get(), nullptr);
}

TEST_F(GoodsMenus, PurchasePopupShowsBothCurrenciesAndTakesOverTheShowroom)
{
    Account().SetUserMoneyInfo(2450, 30);
    ShopMenuUI& shop = Open();
    // The price is subtracted from the chosen currency: 2450 - 1000 = 1450 gold, but 30 - 1000 =
    // -970 stars. The popup opens even when the money isn't enough.
    for (const auto& [money, sums, icon] :
         {std::tuple(YxCommonMoneyInfo::Type::Gold, "You have 2450|Price 1000||Remaining 1450|",
                     "Icon_Gold"),
          {YxCommonMoneyInfo::Type::Star, "You have 30|Price 1000||Remaining -970|", "Icon_Star"}})
    {
        shop.PressBtn_Price(money);
        Wait(0.5);
        EXPECT_EQ(TextsOfCells("Sum"), sums);
        EXPECT_EQ(Below("Money").Get<engine::Sprite>()->SpriteName(), icon);
        // While the popup is open, its own camera replaces that of the shop, and closing it must
        // switch them back.
        EXPECT_TRUE(Showroom().popupModelCamera->IsEnabled());
        EXPECT_FALSE(Showroom().modelCamera->IsEnabled());
        // A weak pointer doesn't keep the texture alive, so the check after closing shows whether
        // the popup has released it.
        const std::weak_ptr texture = Below("Model").Get<engine::TextureWidget>()->GetTexture();
        // The model view must not start underneath the popup.
        shop.ToggleModelView();
        EXPECT_FALSE(shop.IsZoomed());

        ASSERT_TRUE(
            Play(R"([ { "tap": "Close" }, { "gone": "ShopPurchasePopupUI" }, { "wait": 0.1 } ])"));
        EXPECT_TRUE(Showroom().modelCamera->IsEnabled());
        EXPECT_TRUE(texture.expired());
    }
    shop.ToggleModelView();
    EXPECT_TRUE(shop.IsZoomed());
    // The reverse also holds: in the model view, the price button opens no popup.
    shop.PressBtn_Price(YxCommonMoneyInfo::Type::Gold);
    Wait(0.1);
    EXPECT_EQ(Screens().GetOpenedUI<ShopPurchasePopupUI>(), nullptr);
}
