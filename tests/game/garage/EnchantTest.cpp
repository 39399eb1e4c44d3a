/*
 * Tests the screen where three chips of one grade are spent on an upgrade, mostly through scripted
 * taps. SetUp opens the garage and goes from the third socket to the Tuning screen, so the tests
 * start with that socket's chips listed. They compare what the list shows with the selection held
 * by the inventory, and count the upgrade requests that reach the BrokenWeb. Where the timing of
 * the reply matters, the test starts the animation and delivers the result itself.
 */
#include "game/devtools/MadeUpAccount.h"
#include "game/garage/enchant/EnchantMenuUI.h"
#include "game/player/YxUserInfo.h"
#include "game/protocol/web/WebPaths.h"
#include "tests/game/garage/GarageScreens.h"
#include "tests/game/results/BrokenWeb.h"

using namespace game;

class Enchant : public GarageScreens
{
protected:
    void SetUp() override
    {
        GarageScreens::SetUp();
        m_Web.emplace();
        // Adds a chip that can't be upgraded. It must not appear in the list, so every comparison
        // with m_UpgradeableChips also checks that it is left out.
        Inventory().AddChipInventoryItem(Chip(900, 306), YxInvenItem::State::Default);
        OpenGarage();
        ASSERT_TRUE(PlaySteps(R"({ "tap": "Socket3" }, { "wait": 0.3 }, { "tap": "Tuning" })"));
    }

    // `index` identifies the single chip, `kind` says what sort it is. Several chips can share a
    // kind, as the three 301s do.
    static YxNetwork::R_CHIP Chip(int64_t index, int32_t kind)
    {
        YxNetwork::R_CHIP row;
        row.index = index;
        row.cchi_index = kind;
        return row;
    }
    static EnchantMenuUI& Menu() { return *EnchantMenuUI::Get(); }
    static YxEnchantItemInfo& Panel() { return Inside<YxEnchantItemInfo>(Menu()); }
    static std::vector<int> List()
    {
        return KindsIn(Inside<YxEnchantChipInventoryScrollView>(Menu()));
    }
    // Counts the third socket only, so it says nothing about chips chosen for another socket.
    static size_t Selected() { return Inventory().GetSelectedItemList(Slot::CHIP_3).size(); }
    long Requests()
    {
        return std::ranges::count(m_Web->AwaitRequestedPaths(), YxNetwork::WebPaths::ChipUpgrade);
    }

    // The socket's chips, except the SR chip, which can't be upgraded.
    const std::vector<int> m_UpgradeableChips{303, 302, 302, 301, 301, 301};
    // Optional, so that it starts in SetUp after the base class has finished, not when the fixture
    // is constructed.
    std::optional<BrokenWeb> m_Web;
};

TEST_F(Enchant, ASlotThatIsNoSocketShowsTheFirstSocketsChips)
{
    Menu().ShowSocket(Slot::CHIP_1);
    const std::vector<int> first = List();
    EXPECT_FALSE(first.empty());
    // CHIP is not one of the numbered sockets, so the screen falls back to the first.
    Menu().ShowSocket(Slot::CHIP);
    EXPECT_EQ(List(), first);
}

TEST_F(Enchant, TheFirstChipNarrowsTheListToItsGradeUntilThePanelIsEmpty)
{
    EXPECT_EQ(List(), m_UpgradeableChips);
    // The list starts with the highest grade. This choice turns it round, so the chip tapped next
    // is a 301.
    ASSERT_TRUE(PlaySteps(R"({ "tap": "Order" }, { "tap": "Item1" })"));
    EXPECT_EQ(List(), std::vector<int>(m_UpgradeableChips.rbegin(), m_UpgradeableChips.rend()));

    // With two chips the cost stays 0, no rate is shown and Upgrade does nothing. The third chip
    // brings the cost to 100 and the rate to 90%. The sort menu doesn't open while chips are
    // chosen.
    ASSERT_TRUE(PlaySteps(
        R"({ "tap": "SpareChip", "nth": 1 }, { "wait": 0.5 }, { "tap": "SpareChip", "nth": 2 }, { "tap": "Slot3" },
        { "tap": "Order" }, { "gone": "Item1" }, { "shown": "Cost", "text": "0" }, { "gone": "Rate" }, { "tap": "Upgrade" },
        { "tap": "SpareChip", "nth": 3 }, { "shown": "Cost", "text": "100" }, { "shown": "Rate", "text": "90%" })"));
    EXPECT_EQ(List(), (std::vector{301, 301, 301}));
    EXPECT_EQ(Requests(), 0);

    // One chip is taken back through its slot, another by tapping it in the list. The one in Slot3
    // stays where it is and keeps the list narrowed until it goes too.
    ASSERT_TRUE(
        PlaySteps(R"({ "tap": "Slot1" }, { "tap": "SpareChip", "nth": 2 }, { "gone": "Rate" })"));
    EXPECT_EQ(List().size(), 3u);
    ASSERT_TRUE(PlaySteps(R"({ "tap": "Slot3" })"));
    EXPECT_EQ(List().size(), 6u);
    EXPECT_EQ(Selected(), 0u);
}

TEST_F(Enchant, AutoSelectPicksTheLowestUsableGradeAndConfirmsReplacingAChoice)
{
    // The first chip in the list is the 303, so the list shrinks to that grade. Cancelling the
    // warning must keep this choice.
    ASSERT_TRUE(PlaySteps(R"({ "tap": "SpareChip", "nth": 1 }, { "tap": "AutoSelect" },
                      { "shown": "BasicPopupUI", "textKey": "Text_EnchantWarning" }, { "tap": "Cancel" })"));
    EXPECT_EQ(List(), std::vector{303});
    ASSERT_TRUE(PlaySteps(R"({ "tap": "AutoSelect" }, { "tap": "Ok" })"));
    // 301 is the lowest grade and has exactly the three chips needed, so it replaces the 303.
    EXPECT_EQ(List(), (std::vector{301, 301, 301}));
    EXPECT_EQ(Selected(), 3u);

    // One of this socket's three D chips is fitted, so no grade has the three spare chips that an
    // upgrade needs. The list stays complete, even when it is re-sorted.
    ASSERT_TRUE(PlaySteps(
        R"({ "tap": "SocketTab1" }, { "tap": "AutoSelect" }, { "shown": "BasicPopupUI", "textKey": "Text_EnchantAutoSelectWarning" },
                      { "tap": "Ok" }, { "gone": "BasicPopupUI" }, { "tap": "Order" }, { "tap": "Item1" })"));
    EXPECT_EQ(Selected(), 0u);
    EXPECT_EQ(List(), (std::vector{101, 101, 102, 102, 103}));
}

TEST_F(Enchant, TheAnimationWaitsForTheResultAndShowsWhetherTheGradeRose)
{
    struct Case
    {
        // Both times count from the start of the animation, not from each other.
        double replySeconds;
        int32_t chip;
        double outcomeSeconds;
        std::string verdict;
    };
    // A reply after 0.5 seconds has to wait for the animation, which shows the outcome at about
    // 1.7. A reply after 3 seconds comes later than that, so the outcome follows almost at once.
    // AutoSelect picks 301s, so 302 is a higher grade and 301 the same.
    for (const Case& each :
         {Case{0.5, 302, 1.7, "Text_EnchantGradeUp"}, Case{3, 301, 3.05, "Text_EnchantSameGrade"}})
    {
        ASSERT_TRUE(PlaySteps(R"({ "tap": "AutoSelect" })"));
        // Starts the animation without the Upgrade button, so the test decides when the reply
        // comes.
        Panel().EnchantStartAnimation();
        Wait(each.replySeconds);
        // The back button must not close the screen while the animation runs.
        Screens().HandleBackButton();
        Menu().OnEnchantSuccess(each.chip);
        double seconds = each.replySeconds;
        for (; !Menu().Object().FindBelow("EnchantOutcome")->IsActive(); seconds += 1.0 / 60)
            m_World.RunFrame(1.0 / 60);
        EXPECT_NEAR(seconds, each.outcomeSeconds, 0.25);

        ASSERT_TRUE(PlaySteps(R"({ "shown": "Verdict", "textKey": ")" + each.verdict + R"(" },
            { "shown": "OfferedChip/Title", "textKey": "Text_EnChantInfo" }, { "gone": "Fit" }, { "tap": "Ok" }, { "gone": "Blocker" })"));
        EXPECT_EQ(List(), m_UpgradeableChips);
        EXPECT_EQ(Selected(), 0u);
    }
}

TEST_F(Enchant, TooLittleGoldSendsNothingAndAFailureEmptiesThePanel)
{
    // One less than the 100 that an upgrade costs.
    YxUserInfo::Get().Account().SetGold(99);
    ASSERT_TRUE(PlaySteps(
        R"({ "tap": "AutoSelect" }, { "tap": "Upgrade" }, { "shown": "BasicPopupUI", "textKey": "Text_EquipChipFail" },
                      { "tap": "Ok" })"));
    EXPECT_EQ(Requests(), 0);
    EXPECT_EQ(Selected(), 3u);

    YxUserInfo::Get().Account().SetGold(100);
    const auto& upgrade = Part<engine::Button>(Menu(), "Upgrade");
    // Run directly and twice in a row, with no frame in between. The second run must not send
    // another request.
    upgrade.m_OnClick.Run(upgrade);
    upgrade.m_OnClick.Run(upgrade);
    EXPECT_TRUE(Panel().IsEnchanting());
    EXPECT_EQ(Requests(), 1);
    // Long enough for the request to fail, after which the panel is empty and no message is open.
    Wait(4);
    EXPECT_FALSE(Panel().IsEnchanting());
    EXPECT_EQ(Screens().CurrentPopup(), nullptr);
    EXPECT_EQ(List(), m_UpgradeableChips);

    ASSERT_TRUE(PlaySteps(
        R"({ "tap": "AutoSelect" }, { "tap": "TaskBarUI/Back" }, { "shown": "Tuning" })"));
    EXPECT_EQ(Selected(), 0u);
    // A callback that stayed behind would be called for a screen that has been left.
    EXPECT_TRUE(m_Web->Client().OnEnchantSuccess.IsEmpty());
    EXPECT_TRUE(m_Web->Client().OnEnchantFailed.IsEmpty());
}

TEST_F(Enchant, ReloadingTheGarageReplacesTheItemsOnAllScreens)
{
    // Chooses three chips first, so that the screen refers to items which the reload then
    // replaces.
    ASSERT_TRUE(PlaySteps(R"({ "tap": "AutoSelect" })"));
    Inventory().ClearInventory();
    engine::SceneObject::Create("Reloaded").Add<MadeUpAccount>();
    // Takes one 301 away, so that the new list differs from the old one and a screen that wasn't
    // refreshed is noticed.
    Inventory().RemoveInventoryItem(Inventory().GetInvenItemWithDataIndex(Slot::CHIP_3, 301));
    m_Web->Client().OnGarageReloadedListeners();

    EXPECT_EQ(List(), (std::vector{303, 302, 302, 301, 301}));
    // Goes back screen by screen, because each of them has to show the new items.
    EXPECT_TRUE(PlaySteps(
        R"({ "gone": "Slot1/Chip" }, { "tap": "TaskBarUI/Back" }, { "tap": "CloseChips" }, { "shown": "Card/Selected" },
                      { "shown": "Card/Equipped" }, { "shown": "Socket1/Chip" })"));
}
