/*
 * Plays through the chest and coupon screens with taps, keys and a clock that moves only when a
 * test sets it. The fixture offers one kind of chest and an empty inventory. Tests add chests with
 * an unlock time counted from a common start, open a screen and check countdowns, prices and event
 * listeners. Rewards are built from JSON texts and handed straight to the popups. The coupon tests
 * share the fixture for its helpers.
 */
#include "engine/widget/control/Button.h"
#include "engine/widget/control/TextInput.h"
#include "engine/widget/picture/TextureWidget.h"
#include "game/player/YxDataManager.h"
#include "game/screens/ChestTextures.h"
#include "game/settings/YxServerTime.h"
#include "game/shop/chests/ChestOpenAnimationPopupUI.h"
#include "game/shop/chests/UserChestMenuUI.h"
#include "game/shop/coupons/CouponAnimationPopupUI.h"
#include "game/shop/coupons/CouponPopupUI.h"
#include "tests/game/shop/ShopScreensTest.h"

using namespace game;
using namespace YxNetwork;
using namespace std::chrono_literals;

class Chests : public ShopScreensTest
{
protected:
    static constexpr int32_t HourChestIndex = 50;
    // SetUp gives this kind no entry in the chest data, so a chest of this kind has to be shown
    // without a name or icon of its own.
    static constexpr int32_t Unknown = 51;

    void SetUp() override
    {
        ShopScreensTest::SetUp();
        S_CHEST kind;
        kind.index = HourChestIndex;
        kind.name = "Hour";
        kind.icon = "Nowhere";
        kind.is_use = 1;
        // The price falls with the time left: a full hour costs 30 gold and half an hour 15.
        kind.timer = 3600;
        kind.open_cost = 30;
        YxDataManager::Get().SetChestItemData({kind});
        Inventory().ClearChestInventory();
        Inventory().ClearInventoryBySlot(eRESOURCE_INDEX::CHEST);
        // Half a second past the start, so the time left is never a whole number of seconds at
        // first, and the tests can tell how it is rounded.
        SetClock(500ms);
    }

    // Sets the clock and stops it.
    void SetClock(TimeSpan sinceStart) const
    {
        YxServerTime::Get().Refresh(m_Start + sinceStart);
        YxServerTime::Get().OnAppPause();
    }
    // Creates the chest as a new item and then puts its index into a slot of the given mode. The
    // time left counts from m_Start, not from the present clock, and a negative one makes a chest
    // that is already unlocked.
    void AddChest(eGameMode mode, int chestSlot, std::chrono::seconds left,
                  int32_t kind = HourChestIndex)
    {
        R_CHEST row;
        row.index = ++m_ChestCount;
        row.cche_index = kind;
        row.open_unlock_timer = ToDateText(m_Start + left);
        Inventory().AddChestInventoryItem(row, YxInvenItem::State::New);
        Inventory().AddChestInventoryItem(mode, chestSlot, row.index);
    }
    static std::vector<NetChestItems> Rows(std::initializer_list<const char*> rows)
    {
        std::vector<NetChestItems> read;
        // The result is used without a check, so each text must be a valid record.
        for (const char* const row : rows)
            read.push_back(*engine::ReadRecord<NetChestItems>(row, "row"));
        return read;
    }
    static std::string NameOf(eSHARE_INDEX category, int32_t index)
    {
        return YxDataManager::Get().GetItemData(category, index)->Name();
    }

    // Rounded down to a whole second, so that fractions of a second come only from SetClock.
    const DateTime m_Start =
        std::chrono::floor<std::chrono::seconds>(YxServerTime::Get().Current());
    // The index given to the latest chest; the first one gets 1.
    int64_t m_ChestCount = 0;
};

TEST_F(Chests, SlotsCountDownAndOnlyWaitingOnesGetClockUpdates)
{
    AddChest(eGameMode::SPEED, 0, 7201s);
    AddChest(eGameMode::SPEED, 2, 1800s);
    // This chest unlocked before the start and must be shown as ready at once, under the general
    // name "Text_Chest".
    AddChest(eGameMode::ITEMTEAM, 1, -5s, Unknown);
    const engine::LogCapture log;
    UserChestMenuUI& menu = *Screens().ShowMenu<UserChestMenuUI>();
    // The second initialization must neither add slots nor register listeners twice, so the counts
    // below stay at four and two.
    menu.Initialize();    // the UI manager does this when the menu above it closes
    // Opening the menu has taken the "new" mark from all the chests.
    EXPECT_FALSE(
        Inventory().ExistsInventoryItemWithState(eRESOURCE_INDEX::CHEST, YxInvenItem::State::New));
    EXPECT_EQ(Below("Slots").ChildCount(), 4u);
    EXPECT_EQ(menu.OnUpdateSlotUIListeners.Count(), 2u);
    // 7200.5 seconds are left in slot 0, shown as two hours, yet the price stays at 30, the cost
    // of a full hour. The 1799.5 seconds in slot 2 would cost slightly less than 15, which is
    // rounded up.
    ASSERT_TRUE(Play(
        R"([ { "shown": "ChestSlot_0/Time", "text": "02:00:00" }, { "shown": "ChestSlot_0/Price", "text": "30" },
        { "shown": "ChestSlot_2/Price", "text": "15" }, { "gone": "SpeedChests/ChestSlot_1/Waiting" },
        { "shown": "ItemChests/ChestSlot_1/Ready", "textKey": "Text_Chest" } ])"));
    EXPECT_EQ(Below("Chest").Get<engine::TextureWidget>()->GetTexture(),
              ClosedChestTexture(nullptr));

    // 1.5 seconds are left: the time is rounded down to 1 second, but the price is rounded up, so
    // that it doesn't reach 0 while the chest is waiting.
    SetClock(1798500ms);
    ASSERT_TRUE(Play(R"([ { "shown": "ChestSlot_2/Time", "text": "00:00:01", "timeout": 1.1 },
                          { "shown": "ChestSlot_2/Price", "text": "1" } ])"));
    // With 0.4 seconds left, no whole second remains and the slot turns ready. It also stops
    // listening, which leaves only slot 0.
    SetClock(1799600ms);
    ASSERT_TRUE(Play(R"([ { "shown": "SpeedChests/ChestSlot_2/Ready", "timeout": 1.1 } ])"));
    EXPECT_EQ(menu.OnUpdateSlotUIListeners.Count(), 1u);

    // Taking the chest out of the inventory must clear its slot while the menu is open.
    Inventory().RemoveChestInvenItem(eGameMode::SPEED, 0);
    ASSERT_TRUE(
        Play(R"([ { "gone": "Waiting" }, { "key": "Escape" }, { "gone": "UserChestMenuUI" } ])"));
    // Closing the menu must remove its listener, or the inventory would go on calling a menu that
    // is gone.
    EXPECT_TRUE(Inventory().OnRemoveChestListeners.IsEmpty());
    EXPECT_EQ(log.Text(), "");
}

TEST_F(Chests, TooLittleGoldIsRefusedUntilTheChestUnlocksByItself)
{
    AddChest(eGameMode::SPEED, 0, 1800s);
    // One less than the 15 gold that the remaining half hour costs.
    Account().SetGold(14);
    const UserChestMenuUI& menu = *Screens().ShowMenu<UserChestMenuUI>();
    ASSERT_TRUE(Play(
        R"([ { "tap": "Waiting" }, { "shown": "Question", "text": "Open the chest now for 15 gold?" },
        { "shown": "Balance", "text": "You have 14 gold" }, { "tap": "Face/Waiting" },
        { "tap": "Ok" }, { "shown": "BasicPopupUI", "textKey": "Msg_Error_Shop_4" }, { "tap": "BasicPopupUI/Ok" },
        { "gone": "BasicPopupUI" }, { "tap": "Cancel" }, { "gone": "ChestOpenConfirmPopupUI" } ])"));
    // The popup is closed, so only the slot is still listening.
    EXPECT_EQ(menu.OnUpdateSlotUIListeners.Count(), 1u);

    ASSERT_TRUE(Play(R"([ { "tap": "Waiting" }, { "shown": "Question" } ])"));
    // The chest unlocks while the question is open. Question and balance vanish, and Ok now leads
    // on to the opening although the player still has only 14 gold.
    SetClock(1800s);
    ASSERT_TRUE(Play(R"([ { "gone": "Question" }, { "gone": "Balance" }, { "shown": "Face/Ready" },
                          { "tap": "Ok" }, { "shown": "ClosedChest" } ])"));
    EXPECT_TRUE(menu.OnUpdateSlotUIListeners.IsEmpty());
}

TEST_F(Chests, AChestOpenedTooEarlyIsRequestedOnceItUnlocks)
{
    AddChest(eGameMode::SPEED, 0, 1800s);
    // 0.4 seconds before the unlock time, the menu already treats the chest as ready.
    SetClock(1799600ms);
    Screens().ShowMenu<UserChestMenuUI>();
    const engine::LogCapture log;
    // The wait is longer than the 0.4 seconds left, but the clock stands still. The chest must
    // therefore stay closed, with nothing requested and nothing logged.
    ASSERT_TRUE(Play(
        R"([ { "tap": "Ready" }, { "tap": "OpenButton" }, { "wait": 0.6 }, { "shown": "ClosedChest" } ])"));
    EXPECT_EQ(log.Text(), "");
    SetClock(1800s);
    ASSERT_TRUE(Play(R"([ { "gone": "ClosedChest" } ])"));
    // The request fails because nobody is signed in. Its message shows that it was made only after
    // the clock had reached the unlock time.
    EXPECT_TRUE(log.Has("nobody is signed in"));
}

TEST_F(Chests, OpeningShowsFiveRewardsAndThenTheExitButton)
{
    AddChest(eGameMode::ITEMTEAM, 3, 60s);
    Screens().ShowMenu<UserChestMenuUI>();
    ASSERT_TRUE(Play(R"([ { "tap": "Waiting" }, { "tap": "Ok" }, { "shown": "ClosedChest" } ])"));
    // The zero amounts of the first record add no reward. The second one fills four cells, and the
    // third shows its car but no driver.
    const auto rows = Rows(
        {R"({ "goods": { "gold": 0, "star": 0 } })",
         R"({ "chip": { "cchi_index": 101 }, "tire": { "cti_index": 2 }, "goods": { "gold": 100, "star": 5 } })",
         R"({ "character": { "cch_index": 2 }, "car_set": { "cca_index": 2 } })"});
    Screens().GetOpenedUI<ChestOpenAnimationPopupUI>()->OnReceiveRewardItems(&rows);
    // The chest leaves the inventory as soon as the rewards arrive, before the animation has
    // ended.
    EXPECT_EQ(Inventory().GetChestInvenItem(eGameMode::ITEMTEAM, 3), nullptr);

    // "Exit" is expected to be absent first and to appear later, so the player can't leave before
    // the rewards are shown.
    ASSERT_TRUE(Play(
        R"([ { "gone": "ChestOpenConfirmPopupUI" }, { "gone": "OpenButton" }, { "shown": "OpenChest" },
                          { "gone": "RattlingChest" }, { "gone": "Exit" }, { "shown": "Exit" } ])"));
    EXPECT_EQ(TextsOfCells("Rewards"), "100 gold|5 gold|" + NameOf(eSHARE_INDEX::TIRE, 2) + "|" +
                                           NameOf(eSHARE_INDEX::CHIP, 101) + "|" +
                                           NameOf(eSHARE_INDEX::CAR, 2) + "|");
    ASSERT_TRUE(Play(
        R"([ { "tap": "Exit" }, { "gone": "ChestOpenAnimationPopupUI" }, { "gone": "Waiting" } ])"));
}

TEST_F(Chests, ScreensCanBeClosedWithoutItemOrChestData)
{
    Inventory().ClearInventory();
    YxDataManager::Get().ClearItemData();
    const engine::LogCapture log;
    Screens().ShowMenu<UserChestMenuUI>();
    // Without a chest, the popup uses the general pictures, and its open button does nothing: the
    // closed chest is still there a second later.
    Screens().ShowPopup<ChestOpenAnimationPopupUI>(nullptr);
    EXPECT_EQ(Below("OpenChest").Get<engine::TextureWidget>()->GetTexture(),
              OpenChestTexture(nullptr));
    ASSERT_TRUE(Play(R"([ { "tap": "OpenButton" }, { "wait": 1 }, { "shown": "ClosedChest" },
        { "key": "Escape" }, { "gone": "ClosedChest" }, { "shown": "Empty", "nth": 8 } ])"));
    EXPECT_EQ(log.Text(), "");
}

TEST_F(Chests, EnterAndSpaceCollectWhatAChestOrACouponHasBrought)
{
    const auto rows = Rows({R"({ "goods": { "gold": 100, "star": 0 } })"});
    CouponAnimationPopupUI::PopupInfo coupon;
    coupon.itemlist = rows;
    for (const std::string key : {"Return", "Space"})
    {
        // Waits for the exit button before pressing the key, and then expects the popup to close.
        const std::string collect =
            R"([ { "shown": "Exit" }, { "key": ")" + key + R"(" }, { "gone": "Exit" } ])";
        Screens().ShowPopup<ChestOpenAnimationPopupUI>(nullptr)->OnReceiveRewardItems(&rows);
        ASSERT_TRUE(Play(collect));
        Screens().ShowPopup<CouponAnimationPopupUI>(coupon);
        ASSERT_TRUE(Play(collect));
    }
}

using Coupons = Chests;

TEST_F(Coupons, OkNeedsASerialAndPastingIsLimitedTo64Characters)
{
    BasicPopupUI::PopupInfo info;
    info.buttonLayout = PopupUI::ButtonLayout::OK_Cancel;
    // The popup must stay open after this answer, as the steps below go on using it.
    Screens().ShowPopup<CouponPopupUI>(info)->OnPressDefaultButtons(PopupUI::ButtonReponse::Close);
    // Spaces and line breaks around the serial are removed, but brackets are kept as ordinary
    // text. About a million characters are cut to 64. Each paste replaces the former text.
    for (const auto& [clipboard, serial] :
         {std::pair<std::string, std::string>(" [b]GIFT\r\n", "[b]GIFT"),
          {"", ""},
          {std::string(1 << 20, 'W'), std::string(64, 'W')}})
    {
        m_Input.SetClipboard(clipboard);
        ASSERT_TRUE(Play(R"([ { "tap": "Paste" } ])"));
        EXPECT_EQ(Below("Serial").Get<engine::TextInput>()->Text(), serial);
        EXPECT_EQ(Below("Ok").Get<engine::Button>()->IsUsable(), !serial.empty());
    }
    // The 64 characters are still in the field. They are turned down inside the popup, which stays
    // open until Escape is pressed.
    ASSERT_TRUE(Play(R"([ { "tap": "Ok" }, { "shown": "Wrong", "textKey": "Msg_CommonError" },
                          { "key": "Escape" }, { "gone": "CouponPopupUI" } ])"));
}

TEST_F(Coupons, RewardsFillTwoRowsOfFiveAndEachShowsItsLastItem)
{
    const std::string chip = NameOf(eSHARE_INDEX::CHIP, 101) + "|";
    std::map<size_t, float> heights;
    // Count, then the cells expected in the upper and lower rows. The upper row is filled first: 7
    // gives 5 and 2, while 12 fills both rows and leaves two rewards without a cell.
    for (const auto& [count, upper, lower] :
         {std::tuple(3u, 3u, 0u), {5u, 5u, 0u}, {7u, 5u, 2u}, {12u, 5u, 5u}})
    {
        int completions = 0;
        CouponAnimationPopupUI::PopupInfo info;
        // Each record holds gold and a chip, and its one cell shows the chip, which comes last.
        info.itemlist.assign(
            count, Rows({R"({ "goods": { "gold": 300 }, "chip": { "cchi_index": 101 } })"})[0]);
        info.OnChestOpenCompleteCallback = [&] { ++completions; };
        const engine::Handle popup = Screens().ShowPopup<CouponAnimationPopupUI>(info);
        Wait(0.5);
        // Half a second in, the animation is still running. The back button is taken but must not
        // close the popup, which is still there three seconds later and has reported its
        // completion just once.
        EXPECT_TRUE(popup->HandleBackButton());
        Wait(3);
        ASSERT_TRUE(popup);
        EXPECT_EQ(completions, 1);
        EXPECT_TRUE(TextsOfCells("Upper").starts_with(chip + chip + chip));
        EXPECT_EQ(std::pair(Below("Upper").ChildCount(), Below("Lower").ChildCount()),
                  std::pair(size_t(upper), size_t(lower)));
        heights[count] = Below("Upper").LocalPosition().y;
        ASSERT_TRUE(Play(R"([ { "key": "Escape" }, { "gone": "CouponAnimationPopupUI" } ])"));
    }
    // A single row stays at the same height whatever its length, and a second row pushes the upper
    // one up.
    EXPECT_EQ(heights[3], heights[5]);
    EXPECT_GT(heights[7], heights[5]);
}
