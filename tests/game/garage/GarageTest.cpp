/*
 * Plays scripted taps and keys on the garage menu, then checks what a script can't see: the
 * inventory, the loaded driver model, the log and the requests sent. A test opens the garage,
 * keeps references to its widgets and alternates PlaySteps with checks, so each script builds on
 * the screen the previous one left. A script that runs twice must therefore end where it began, or
 * the menu must be opened anew. The tests about requests create their BrokenWeb before the garage
 * opens. References into the garage must not be used after a step that closes it.
 */
#include "game/data/YxGlobals.h"
#include "game/devtools/screens/BaseDummyData.h"
#include "game/garage/MyRoomRewardGetUI.h"
#include "game/garage/chips/ItemDetailInfoPopupUI.h"
#include "game/protocol/web/WebPaths.h"
#include "game/showroom/YxDisplayModelController.h"
#include "tests/game/garage/GarageScreens.h"
#include "tests/game/results/BrokenWeb.h"

using namespace game;
using RoomType = MyRoomMenuUI::RoomType;

using Garage = GarageScreens;

TEST_F(Garage, TabsAndFiltersChooseWhatIsListedAndThePanelsFollowTheSelection)
{
    const MyRoomMenuUI& garage = OpenGarage();
    const auto& list = Inside<YxInventoryScrollView>(garage);
    const auto& equip = Part<engine::Button>(garage, "Equip");
    // The extra parentheses keep the commas inside the braces from splitting the macro's
    // arguments.
    EXPECT_EQ(KindsIn(list), (std::vector{1, 3, 5, 7}));
    EXPECT_FALSE(equip.IsUsable());

    ASSERT_TRUE(PlaySteps(
        R"({ "shown": "Socket1/Chip" }, { "tap": "Pill" }, { "wait": 0.4 }, { "tap": "Filter3" },
        { "tap": "FilterArrow" }, { "shown": "CurrentFilter", "text": "Power" },
        { "tap": "Card" }, { "shown": "CarName", "text": "Puffer" }, { "gone": "Socket1/Chip" })"));
    // Filter3 and the Power filter narrow 1, 3, 5, 7 down to a single entry. The braces make a
    // vector holding the number 7, not seven zeros.
    EXPECT_EQ(KindsIn(list), std::vector{7});
    EXPECT_TRUE(equip.IsUsable());

    // Changing to the drivers drops the Power filter again, which is why the full list is expected
    // below. Equip is unusable until a card other than the current driver is tapped.
    ASSERT_TRUE(PlaySteps(
        R"({ "tap": "Chips" }, { "shown": "Tuning" }, { "tap": "Drivers" }, { "gone": "Tuning" }, { "gone": "Chips" },
        { "gone": "Socket1" }, { "shown": "CurrentFilter", "text": "All" }, { "shown": "DriverName", "text": "Fox" })"));
    EXPECT_EQ(KindsIn(list), (std::vector{1, 3, 5, 7}));
    EXPECT_FALSE(equip.IsUsable());

    // Puffer was tapped before the change to the drivers, so its name here shows that a tab keeps
    // its viewed item while the garage stays open.
    ASSERT_TRUE(PlaySteps(
        R"({ "tap": "Card", "text": "Frog" }, { "shown": "DriverName", "text": "Frog" }, { "tap": "Ride" },
        { "tap": "Karts" }, { "shown": "CarName", "text": "Puffer" }, { "shown": "Chips" }, { "shown": "Equip" })"));
    EXPECT_EQ(YxGlobals::DisplayModelController->Character()->LoadedIndex(), 3) << "Frog's model";
    EXPECT_TRUE(YxGlobals::DisplayModelController->Character()->IsSitting());

    // Items that were viewed but not equipped are forgotten.
    ASSERT_TRUE(PlaySteps(R"({ "tap": "TaskBarUI/Back" }, { "gone": "MyRoomMenuUI" })"));
    OpenGarage();
    EXPECT_EQ(YxGlobals::DisplayModelController->Character()->LoadedIndex(), 1);
    ASSERT_TRUE(PlaySteps(R"({ "tap": "Drivers" }, { "shown": "DriverName", "text": "Fox" })"));
}

TEST_F(Garage, TheBackKeyAndClosingLeaveTheModelViewButNotTheGarage)
{
    MyRoomMenuUI& garage = OpenGarage();
    // The tap names no object and gives a position instead. The script runs three times, so each
    // way of leaving must bring back the normal view first.
    const char* const enter =
        R"({ "tap": "", "at": [0.6, 0.55] }, { "gone": "Equip" }, { "gone": "TaskBarUI/Gold" },
           { "shown": "TaskBarUI/Title", "textKey": "Text_GoBack" })";
    // The list type is spelled out because two different lambdas in bare braces have no common
    // type to deduce. Both convert to std::function.
    for (const auto& leave :
         std::initializer_list<std::function<void()>>{[] { Screens().HandleBackButton(); },
                                                      [&] { garage.DestroyUI(); }})
    {
        ASSERT_TRUE(PlaySteps(enter));
        leave();
        EXPECT_TRUE(Screens().UpdateInput());
        ASSERT_TRUE(PlaySteps(R"({ "shown": "Equip" }, { "shown": "TaskBarUI/Gold" })"));
        // DestroyUI was one of the two ways out, yet the garage must not be marked for
        // destruction: the call ends the model view first.
        EXPECT_FALSE(garage.DoDestroy());
    }

    // Unloading the scene is different from the two ways above: it removes the garage even while
    // the model view is open.
    ASSERT_TRUE(PlaySteps(enter));
    UIServices::scenes.PreUnloadListeners(SceneType::Lobby, SceneType::Ingame);
    EXPECT_EQ(MyRoomMenuUI::Get(), nullptr);
}

TEST_F(Garage, ATapOrKeyClosesTheRewardViewAndTheGarage)
{
    // The elements are copied into std::string so that the raw literals below can be joined to
    // them with +.
    for (const std::string step : {R"({ "tap": "rewardGetViewTouch" })", R"({ "key": "Return" })"})
    {
        // Each pass ends with the garage gone, so the menu has to be shown again here and the old
        // reference must not be reused.
        MyRoomMenuUI& garage = *Screens().ShowMenu<MyRoomMenuUI>();
        bool isClosed = false;
        garage.CloseCompleteListeners.Add([&] { isClosed = true; });
        // Sets the mode first; ChangeViewMode takes no argument and has to find it already set.
        garage.SetMyRoomViewMode(RoomType::Type_RewardGetView);
        garage.ChangeViewMode();
        ASSERT_TRUE(PlaySteps(
            R"({ "shown": "RewardMessage" }, { "gone": "Cards" }, { "gone": "TaskBarUI/Gold" },)" +
            step + R"(, { "gone": "MyRoomMenuUI" })"));
        EXPECT_TRUE(isClosed);
        EXPECT_EQ(m_World.FindComponent<MyRoomRewardGetUI>(), nullptr);
        // The view hid the gold display, so the task bar's right side must be opaque again for the
        // next screen.
        EXPECT_EQ(UIServices::taskBar->RightAnchor()->Alpha(), 1);
    }
}

TEST_F(Garage, ChipsAreNewUntilTheyAreTappedOrTheirSocketOrTheGarageIsClosed)
{
    static constexpr auto New = YxInvenItem::State::New;
    // Marks the chips of the general CHIP slot, while the counts below ask for single sockets such
    // as CHIP_3 as well.
    Inventory().AddStateForInventoryItemList(Slot::CHIP, New);
    const auto newItemCount = [](Slot socket)
    { return Inventory().GetInventoryItemList(socket, New).size(); };
    MyRoomMenuUI& garage = OpenGarage();

    ASSERT_TRUE(PlaySteps(
        R"({ "shown": "NewChips" }, { "tap": "Socket3" }, { "gone": "Equip" }, { "wait": 0.3 },
                      { "tap": "SpareChip", "nth": 1 }, { "tap": "OfferedChip/Close" })"));
    EXPECT_EQ(KindsIn(*garage.ChipinventoryScrollView),
              (std::vector{303, 302, 302, 301, 301, 301}));
    // Six chips are listed and one was tapped, so 6 - 1 = 5 are still new. Closing the popup must
    // not leave that chip selected either.
    EXPECT_EQ(newItemCount(Slot::CHIP_3), 5u);
    EXPECT_EQ(Inventory().GetSelectedItem(Slot::CHIP_3), nullptr);

    ASSERT_TRUE(PlaySteps(
        R"({ "tap": "CloseChips" }, { "gone": "Tuning" }, { "shown": "Equip" }, { "shown": "NewChips" })"));
    // Closing the chip list clears the remaining five of socket 3. Socket 2 was never opened and
    // keeps its six, which is why NewChips is still shown.
    EXPECT_EQ(newItemCount(Slot::CHIP_3), 0u);
    EXPECT_EQ(newItemCount(Slot::CHIP_2), 6u);
    Screens().HandleBackButton();
    EXPECT_EQ(newItemCount(Slot::CHIP), 0u);
}

TEST_F(Garage, AFittedChipIsShownAloneAndIsReplacedOnlyAfterAWarning)
{
    BrokenWeb web;
    const MyRoomMenuUI& garage = OpenGarage();
    EXPECT_EQ(KindsIn(*garage.ChipinventoryScrollView), (std::vector{103, 102, 102, 101, 101}));
    ASSERT_TRUE(PlaySteps(
        R"({ "tap": "Socket1" }, { "shown": "FittedChip/Option", "text": "Top speed +2" }, { "gone": "OfferedChip" },
                      { "tap": "FittedChip/Close" })"));
    // Ends with a comma so that a last step can be appended. It is played twice, so cancelling has
    // to lead back to a list in which the same chip can be offered again.
    const std::string offer =
        R"({ "tap": "SpareChip", "nth": 1 }, { "shown": "FittedChip/ChipName", "text": "Tuned Engine D" },
        { "shown": "OfferedChip/ChipName", "text": "Tuned Engine B" }, { "tap": "Fit" }, { "gone": "ItemDetailInfoPopupUI" },
        { "shown": "BasicPopupUI", "textKey": "Text_EquipWarning" }, )";

    ASSERT_TRUE(PlaySteps(offer + R"({ "tap": "Cancel" })"));
    EXPECT_TRUE(web.AwaitRequestedPaths().empty());
    ASSERT_TRUE(PlaySteps(offer + R"({ "tap": "Ok" })"));
    // The wait after Cancel found no request, so this one can only come from Ok.
    EXPECT_EQ(
        std::ranges::count(web.AwaitRequestedPaths(), YxNetwork::WebPaths::MyRoomInvnetorySet), 1);
    // The request was sent but not fulfilled, so the fitted chip must still be the old one.
    EXPECT_EQ(Inventory().GetEquippedItem(Slot::CHIP_1)->ItemDataIndex(), 101);
}

TEST_F(Garage, ADoubleTapSendsOneRequestAndAFailureHidesTheSpinner)
{
    BrokenWeb web;
    const auto& equip = Part<engine::Button>(OpenGarage(), "Equip");
    ASSERT_TRUE(PlaySteps(R"({ "tap": "Card", "nth": 2 })"));
    // Runs the click handler twice with no step in between, so the second click arrives before the
    // menu has had a frame to react to the first.
    equip.m_OnClick.Run(equip);
    equip.m_OnClick.Run(equip);
    EXPECT_EQ(
        std::ranges::count(web.AwaitRequestedPaths(), YxNetwork::WebPaths::MyRoomInvnetorySet), 1);
    EXPECT_TRUE(PlaySteps(R"({ "gone": "Spinner" })"));
    EXPECT_EQ(Inventory().CurrentEquipmentIndex, 1);

    ASSERT_TRUE(PlaySteps(R"({ "tap": "TaskBarUI/Back" }, { "gone": "MyRoomMenuUI" })"));
    // The client outlives the menu. A handler left behind here would be called for a garage that
    // no longer exists.
    EXPECT_TRUE(web.Client().OnEquipItemSuccess.IsEmpty());
    EXPECT_TRUE(web.Client().OnEquipItemFailed.IsEmpty());
    EXPECT_TRUE(web.Client().OnGarageReloadedListeners.IsEmpty());
}

TEST_F(Garage, WorksWithUnknownItemsAndAnEmptyInventory)
{
    // Walks through both tabs, a socket and the upgrade menu, and ends with the garage closed so
    // that it can be opened again for the second round.
    const char* const menuSteps =
        R"({ "tap": "Equip" }, { "tap": "Ride" }, { "tap": "Drivers" }, { "tap": "Karts" }, { "tap": "Socket2" },
        { "wait": 0.3 }, { "tap": "Tuning" }, { "tap": "Upgrade" }, { "tap": "TaskBarUI/Back" }, { "gone": "EnchantMenuUI" },
        { "tap": "TaskBarUI/Back" }, { "gone": "MyRoomMenuUI" })";
    Inventory().AddInventoryItem(Slot::CAR,
                                 std::make_shared<YxInvenItem>(Slot::CAR, eSHARE_INDEX::CAR, 99,
                                                               9999, YxInvenItem::State::Default));
    // Starts after the unknown item was added, so it captures only what the screens themselves
    // report.
    const engine::LogCapture log;
    OpenGarage();
    ASSERT_TRUE(
        PlaySteps(R"({ "tap": "Card", "nth": 5 }, { "shown": "CarName", "text": "Classic" })"));
    ASSERT_TRUE(PlaySteps(menuSteps));
    EXPECT_EQ(log.Lines(), 1) << log.Text();    // the line reports that nobody is signed in

    Inventory().ClearInventory();
    OpenGarage();
    ASSERT_TRUE(PlaySteps(menuSteps));
    // The same capture is still running, so an unchanged count of 1 means that the round with the
    // empty inventory logged nothing.
    EXPECT_EQ(log.Lines(), 1) << log.Text();
}

TEST_F(Garage, AnUnknownChipsPopupCanBeClosedAndTheCostPopupLeadsToTheShop)
{
    ItemDetailInfoPopupUI::PopupInfo unknown;
    unknown.InvenChipID = 9999;
    Screens().ShowPopup<ItemDetailInfoPopupUI>(unknown);
    ASSERT_TRUE(PlaySteps(
        R"({ "gone": "ChipName" }, { "tap": "Dim" }, { "gone": "ItemDetailInfoPopupUI" })"));

    // Two popups follow each other: the first Ok closes the cost popup, and the second, told apart
    // by its text key, belongs to the one that leads to the shop.
    BaseDummyData::Open("CostConfirmPopupUI");
    EXPECT_TRUE(PlaySteps(
        R"({ "tap": "Ok" }, { "gone": "CostConfirmPopupUI" }, { "tap": "Ok", "textKey": "Text_Charge" },
                      { "shown": "ShopMenuUI" })"));
}
