/*
 * Checks the popup that presents a race's rewards step by step, and the slot that shows a single
 * item. Tests change m_Info and, where needed, the chests, then call Show, which opens the popup
 * and lets it run for a given time. Show(0.1) catches the opening, and ShowSeconds is long enough
 * for the steps to finish. Texts, sprites and visibility then tell which steps have happened. The
 * item test fills its slot directly, without the popup.
 */
#include "engine/widget/Panel.h"
#include "engine/widget/picture/TextureWidget.h"
#include "game/data/YxCSVDataPool.h"
#include "game/flow/YxSceneMgr.h"
#include "game/results/classes/LeaguePromotionPopupUI.h"
#include "game/results/rewards/GameResultRewardPopupUI.h"
#include "game/results/rewards/RewardItemSlot.h"
#include "game/screens/ChestTextures.h"
#include "tests/game/results/ResultTest.h"

class Rewards : public ResultTest
{
protected:
    static constexpr double ShowSeconds = 3.5;

    Rewards()
    {
        // The second league starts at a rating of 1000, so a change from 990 to 1022 crosses into
        // it.
        SetLeagues({{0, 1}, {1000, 1}});
        m_Info.ranking = m_Info.characterIndex = 1;
    }

    // Reads m_Info at the time of the call, so changes to it must come first. The previous popup
    // is cleared away beforehand, which allows several calls in one test.
    GameResultRewardPopupUI& Show(double seconds)
    {
        m_UI.DestroyUIInLayer(YxUILayer::Default);
        Wait(0.3);
        GameResultRewardPopupUI& popup = *m_UI.ShowPopup<GameResultRewardPopupUI>(m_Info);
        Wait(seconds);
        return popup;
    }

    // Slots count from 0 and the chests' own indices from 1. The kind names a picture that does
    // not exist, so the popup has to fall back to the general closed chest.
    void AddChests(int count)
    {
        auto kind = KindInUse<YxNetwork::S_CHEST>(1);
        kind.name = "Odd chest";
        kind.icon = "NoSuchChest";
        cache.SetChestItemData({kind});
        for (int slot = 0; slot < count; ++slot)
        {
            auto chest = RowOf(slot + 1, &YxNetwork::R_CHEST::cche_index, 1);
            chest.open_unlock_timer = ToDateText(DateTime());
            inventory.AddChestInventoryItem(chest, State::New);
            inventory.AddChestInventoryItem(eGameMode::SPEED, slot, slot + 1);
        }
    }

    GameResultRewardPopupUI::PopupInfo m_Info;
};

TEST_F(Rewards, AppearOneByOneWithTheLobbyButtonLast)
{
    AddChests(1);
    m_Info.gold = 120;
    m_Info.rewardChestSlot = 0;
    m_Info.currentRating = 990;
    m_Info.newRating = 1022;
    const GameResultRewardPopupUI& popup = Show(0.1);
    EXPECT_TRUE(popup.IsShowing());
    // After 0.1 seconds the curtain is still opening and narrower than its full 1280.
    EXPECT_LT(Below("Curtain").Get<engine::Panel>()->ClipSize().x, 1280);

    Texts order;
    std::set<std::string> counted;
    // Looks at each frame and notes a node when it is first seen, so the list holds the order of
    // appearance. The set collects the different ratings shown, to prove that the number counts up
    // instead of jumping.
    for (double time = 0; time < ShowSeconds; time += 1.0 / 60, Frame())
    {
        for (const char* name : {"Driver", "Ranking", "Standing", "Gold", "Chest", "Lobby"})
            if (IsShown(name) && std::ranges::count(order, name) == 0)
                order.push_back(name);
        const std::string rating = Below("Numbers/Rating").Get<engine::Label>()->Text();
        counted.insert(rating);
        // The emblem may change only when the count has arrived: until the text is 1022, it must
        // still be bronze.
        ASSERT_TRUE(rating == "1022" || SpriteOf("Standing/Emblem") == "Icon_League_Bronze");
    }
    EXPECT_EQ(order, (Texts{"Driver", "Ranking", "Standing", "Gold", "Chest", "Lobby"}));
    EXPECT_GT(counted.size(), 20u);
    EXPECT_FALSE(popup.IsShowing());
    EXPECT_EQ(VisibleText("Numbers"), "1022|(+32)");
    EXPECT_EQ(SpriteOf("Standing/Emblem"), "Icon_League_Silver");
    EXPECT_EQ(Rows("Rewards"), (Texts{"120 gold", "Odd chest"}));
    EXPECT_EQ(Below("Chest/Picture").Get<engine::TextureWidget>()->GetTexture(),
              ClosedChestTexture(nullptr));
    EXPECT_TRUE(m_UI.GetOpenedUI<LeaguePromotionPopupUI>());

    // The arrow has moved to make room for the rating's fourth digit.
    const auto edge = [&](const std::string& name, int corner)
    { return Below("Numbers/" + name).Get<engine::Widget>()->WorldCorners()[size_t(corner)].x; };
    EXPECT_LT(edge("Rating", 3), edge("Arrow", 0));
    EXPECT_EQ(m_Log.Text(), "");
}

TEST_F(Rewards, RankAndTeamResultSelectTheCupAndEffects)
{
    struct Case
    {
        eGameMode mode;
        int ranking;
        bool isWinner;
        std::string visibleText;
        std::string cup;
        bool showsWinEffect;
    };
    // In a solo race the rank decides: third place still has a cup and the winning effect, fourth
    // gets its number and the losing one. In a team race only the team's result counts, so rank 6
    // can win and rank 2 can lose, both without a cup.
    const Case cases[] = {{eGameMode::SPEED, 3, false, "Your place", "Img_Rank_3rd", true},
                          {eGameMode::SPEED, 4, false, "4|Your place", "", false},
                          {eGameMode::ITEMTEAM, 6, true, "Victory!", "", true},
                          {eGameMode::ITEMTEAM, 2, false, "Defeat", "", false}};
    for (const Case& each : cases)
    {
        SCOPED_TRACE(each.visibleText);
        m_Info.gameMode = each.mode;
        m_Info.ranking = each.ranking;
        m_Info.isWinner = each.isWinner;
        Show(1);
        EXPECT_EQ(VisibleText("Ranking"), each.visibleText);
        // A hidden cup may still carry a sprite, so its name is compared only while it is shown.
        EXPECT_EQ(IsShown("Cup") ? SpriteOf("Cup") : "", each.cup);
        EXPECT_EQ(IsShown("Ranking/Rays"), each.showsWinEffect);
        EXPECT_EQ(IsShown("WinEffect"), each.showsWinEffect);
        EXPECT_EQ(IsShown("LoseEffect"), !each.showsWinEffect);
    }
}

TEST_F(Rewards, ShowOnlyTheRatingIfNothingWasEarned)
{
    // Equal ratings leave no difference to show, so both the arrow and the bracketed number are
    // missing.
    m_Info.currentRating = m_Info.newRating = 1200;
    Show(ShowSeconds);
    EXPECT_EQ(VisibleText("Numbers"), "1200");
    EXPECT_FALSE(IsShown("Arrow") || IsShown("Gold") || IsShown("Chest"));
    EXPECT_FALSE(m_UI.GetOpenedUI<LeaguePromotionPopupUI>());

    // With every chest slot taken and no chest awarded, a notice appears in the list of rewards.
    // The rating falls by 5 and turns the arrow down.
    AddChests(YxInventory::MaxChestCount);
    m_Info.newRating = 1195;
    Show(ShowSeconds);
    EXPECT_EQ(VisibleText("Numbers"), "1195|(-5)");
    EXPECT_EQ(SpriteOf("Arrow"), "Img_LeaguePointArrow_Down");
    EXPECT_EQ(Rows("Rewards"), Texts{"No room for another chest"});
}

TEST_F(Rewards, BackKeyIsIgnoredUntilTheLobbyButtonAppears)
{
    // A handle can be tested after the popup has gone, which a reference could not.
    const engine::Handle<PopupUI> popup = Show(1);

    engine::SceneObject::Create("Scenes").Add<YxSceneMgr>().SetEnabled(false);
    // Both key presses report that they were handled, but only the one after the lobby button's
    // appearance may begin a scene change.
    EXPECT_TRUE(m_UI.HandleBackButton());
    Wait(ShowSeconds);
    ASSERT_TRUE(popup && !popup->IsClosed());
    EXPECT_FALSE(YxSceneMgr::IsChangingScene());
    EXPECT_TRUE(m_UI.HandleBackButton());
    EXPECT_TRUE(YxSceneMgr::IsChangingScene());
}

TEST_F(Rewards, ClosingThePopupCancelsTheRemainingSteps)
{
    // A rating of 1500 would bring the promotion popup if the steps went on. After closing,
    // neither it nor the lobby button may appear, yet the curtain must end at its full width,
    // although 0.1 seconds were too short to open it.
    m_Info.newRating = 1500;
    Show(0.1).CloseUI();
    Wait(ShowSeconds);
    EXPECT_FALSE(m_UI.GetOpenedUI<LeaguePromotionPopupUI>());
    EXPECT_FALSE(Below("Lobby").IsActive());
    EXPECT_EQ(Below("Curtain").Get<engine::Panel>()->ClipSize().x, 1280);
}

TEST_F(Rewards, EffectsFillAWideScreen)
{
    // The height stays at 720, so only the width grows: 1440 / 1280 = 1.125.
    engine::Screen::SetSize(1440, 720);
    Show(0.1);
    EXPECT_FLOAT_EQ(Below("WinEffect").LocalScale().x, 1.125f);
    EXPECT_FLOAT_EQ(Below("LoseEffect").LocalScale().x, 1.125f);
}

TEST_F(Rewards, AnItemsIconIsFoundInItsAtlas)
{
    YxCSVDataPool::Init().LoadAllData();
    const tagEquipMent& chip = *YxCSVDataPool::Init().IfEquipMent.data().begin();
    const auto add = [&](eSHARE_INDEX category, int32_t index, const std::string& icon)
    { cache.AddItemData(category, std::make_shared<YxItemData>(index, "Thing", "", icon, 0)); };
    // The chip's item data names a wrong icon on purpose: its icon must come from the equipment
    // table, whose first row is used here.
    add(eSHARE_INDEX::CAR, 1, "Icon_Car_1");
    add(eSHARE_INDEX::CAR, 2, "NoSuchIcon");
    add(eSHARE_INDEX::CHIP, chip.i_Code, "NotThisOne");

    // Car 2 has item data but an icon that no atlas holds, and car 3 has no data at all. Both must
    // leave the slot without text. Because one slot serves all cases, car 2 also shows that the
    // name of the item before it is cleared.
    const std::tuple<eSHARE_INDEX, int32_t, std::string> cases[] = {
        {eSHARE_INDEX::CAR, 1, "Icon_Car_1"},
        {eSHARE_INDEX::CAR, 2, ""},
        {eSHARE_INDEX::CHIP, chip.i_Code, chip.s_Icon},
        {eSHARE_INDEX::CAR, 3, ""}};
    RewardItemSlot& slot = *m_UI.LoadUI<RewardItemSlot>("UI_Prefabs/Results/RewardItemSlot");
    for (const auto& [category, index, icon] : cases)
    {
        slot.SetItemRewardSlotUI(category, index);
        EXPECT_EQ(VisibleText(slot.Object()), icon.empty() ? "" : "Thing") << index;
        const engine::Sprite& sprite = *Below("Icon").Get<engine::Sprite>();
        EXPECT_TRUE(icon.empty() || (sprite.SpriteName() == icon && sprite.GetAtlas()->Has(icon)));
    }
}
