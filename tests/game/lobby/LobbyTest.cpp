/*
 * Drives the lobby by taps, as a player would, and checks which screens, captions and badges
 * follow. The fixture opens the lobby after clearing the inventory. Scripted steps passed to Play
 * operate the screens, and the C++ lines between them read the result or change the inventory,
 * account or server clock directly. Fixed waits let one step take effect before the next, so steps
 * can't be reordered or shortened freely.
 */
#include "engine/base/Log.h"
#include "engine/render/Graphics.h"
#include "engine/widget/InterfaceCamera.h"
#include "engine/widget/touch/TouchRouter.h"
#include "game/context/YxPlayerManager.h"
#include "game/devtools/screens/BaseDummyData.h"
#include "game/lobby/LobbyChestButtonUI.h"
#include "game/lobby/LobbyMenuUI.h"
#include "game/lobby/TaskBarUI.h"
#include "game/player/YxDataManager.h"
#include "game/player/YxInventory.h"
#include "game/player/YxUserInfo.h"
#include "game/settings/YxServerTime.h"
#include "game/ui/YxUIMgr.h"
#include "game/ui/overlays/NoticeMessageUI.h"
#include "game/ui/widgets/UILocalizedLabel.h"
#include "tests/game/script/ScriptFixture.h"

using namespace engine;
using namespace game;

namespace
{
class Lobby : public ScriptedTest
{
protected:
    void SetUp() override
    {
        Inventory().ClearInventory();
        ASSERT_TRUE(Play(R"({ "scene": "Screens",
                              "steps": [ { "tap": "OpenLobbyMenuUI" }, { "wait": 0.5 } ] })"));
    }

    static YxUIMgr& Screens() { return *YxUIMgr::Get(); }
    static YxInventory& Inventory() { return YxInventory::Get(); }
    static std::string TextOf(const char* path)
    {
        // An object with a Label must exist at this path, because neither lookup is checked.
        return SceneObject::Find(path)->Get<Label>()->Text();
    }
    static std::string ShownTaskBarParts()
    {
        std::string parts;
        // The names are joined in this fixed order, so the plain lobby gives "ProfilePurse"
        // wherever the parts stand on the screen.
        for (const char* const part : {"Back", "Title", "Profile", "Track", "Purse"})
            if (TaskBarUI::Get()->Object().FindBelow(part)->IsActiveInTree())
                parts += part;
        return parts;
    }

    // Replaces the player's chests with new ones, numbered from 1. `waits` are the seconds until
    // each of them can be opened.
    static LobbyChestButtonUI& GiveChests(const std::vector<float>& waits)
    {
        // Fixing the clock first makes the dates below predictable: a wait of 100 becomes
        // 09:01:40, and a negative wait lies in the past, so that chest can be opened already.
        YxServerTime::Get().Refresh(ParseDateTime("2026-01-01 09:00:00"));
        Inventory().ClearInventoryBySlot(eRESOURCE_INDEX::CHEST);
        int index = 0;
        for (const float wait : waits)
        {
            YxNetwork::R_CHEST row;
            row.index = ++index;
            row.cche_index = 1;
            row.open_unlock_timer = ToDateText(YxServerTime::Get().GetEndTime(wait));
            Inventory().AddChestInventoryItem(row, YxInvenItem::State::Default);
        }
        Screens().CurrentMenu()->Initialize();
        return *Screens().CurrentMenu()->Object().GetInSubtree<LobbyChestButtonUI>();
    }
};

// A menu class without behaviour of its own, used to check that the task bar keeps its parts when
// it is shown for such a menu.
class MenuWithoutARow : public MenuUI
{
    COMPONENT(MenuWithoutARow, MenuUI)
};
DESCRIBE(MenuWithoutARow)
}    // namespace

TEST_F(Lobby, EveryMenuButtonLeadsToItsMenuAndTheTaskBarBackAgain)
{
    const struct
    {
        std::string button, menu, title;
    } cases[] = {{"Garage", "MyRoomMenuUI", "My garage"},
                 {"Shop", "ShopMenuUI", "Shop"},
                 {"Ranking", "LeagueRankingMenuUI", "Ranking"},
                 {"Chests", "UserChestMenuUI", "Chests"},
                 {"SinglePlay", "GameModeSelectMenuUI", "Choose a race"}};
    // Collects messages over the whole loop, so anything logged in one of the menus fails the
    // final check.
    const LogCapture log;
    for (const auto& [button, menu, title] : cases)
    {
        // Checked at the start of each round, this also proves that the previous round's way back
        // restored the bar.
        EXPECT_EQ(ShownTaskBarParts(), "ProfilePurse");
        if (button != "Chests")    // this button's caption depends on the state of the chests
        {
            EXPECT_EQ(TextOf((button + "/Caption").c_str()), title);
        }
        ASSERT_TRUE(Play(R"([ { "tap": "LobbyMenuUI/)" + button + R"(" }, { "wait": 0.6 } ])"));
        EXPECT_EQ(Screens().CurrentMenu()->Class().Name(), menu);
        EXPECT_EQ(ShownTaskBarParts(), "BackTitlePurse");
        EXPECT_EQ(TextOf("TitlePlate/Title"), title);
        EXPECT_TRUE(NoticeMessageUI::Get()->CanShowMsg());
        ASSERT_TRUE(Play(R"([ { "tap": "TaskBarUI/Back" }, { "shown": "LobbyMenuUI/Play" },
                              { "wait": 0.5 } ])"));
    }
    EXPECT_EQ(log.Text(), "");
}

TEST_F(Lobby, LobbyPreloadsTheLargeTexturesOfAllMenus)
{
    const auto largeTextures = []
    {
        std::set<std::string> names;
        // The limit counts pixels: 1024 x 512 is 524,288 and is included, 512 x 512 is not. Only
        // names are kept, so the returned set doesn't hold a texture in memory.
        for (const std::shared_ptr<Asset>& asset : Content::AllLoaded(Texture::Kind()))
            if (const auto& texture = static_cast<const Texture&>(*asset);
                texture.Width() * texture.Height() > 500'000)
                names.insert(texture.Name());
        return names;
    };
    NullDevice device;
    Graphics graphics(m_World, device);
    m_World.RunSeconds(1);
    const std::set<std::string> preloadedTextures = largeTextures();
    for (const char* const name :
         {"MyRoomMenuUI", "EnchantMenuUI", "ShopMenuUI", "UserChestMenuUI", "LeagueRankingMenuUI",
          "GameModeSelectMenuUI", "LeagueModeMenuUI", "LeagueInfoMenuUI", "TimeAttackModeMenuUI"})
    {
        BaseDummyData::Open(name);
        m_World.RunSeconds(0.1);
        // Compares whole sets, so a preloaded texture that was dropped fails as well as a new one.
        // The test stops at the first such menu, because its extra textures could still be loaded
        // when the next one opens.
        ASSERT_EQ(largeTextures(), preloadedTextures)
            << name << " needs images that Lobby/ReadAhead doesn't list";
    }
}

TEST_F(Lobby, PopupsCoverTheTaskBarAndLeaveTheLobbyAsItWas)
{
    // Measured while no popup is open; below, a touch at the centre of this place must no longer
    // reach the button.
    const Rect gear = *ScreenRectOf(*TaskBarUI::Get()->Object().FindBelow("Options"));
    for (const auto& [button, popup] :
         {std::pair<std::string, std::string>("LobbyMenuUI/Play", "GameModeSelectPopupUI"),
          {"LobbyMenuUI/Coupon", "CouponPopupUI"},
          {"LobbyMenuUI/Notice", "WebViewPopupUI"},
          {"TaskBarUI/Profile", "ProfilePopupUI"},
          {"TaskBarUI/Options", "IngameOptionPopupUI"}})
    {
        ASSERT_TRUE(Play(R"([ { "tap": ")" + button + R"(" }, { "wait": 0.6 } ])"));
        EXPECT_EQ(Screens().CurrentPopup()->Class().Name(), popup);
        EXPECT_NE(TouchRouter::HitAt(PointOf(gear, {0.5f, 0.5f}))->Name(), "Options");
        Screens().HandleBackButton();
        m_World.RunSeconds(0.5);
        // Initializing the lobby again must not bring the closed popup back.
        Screens().CurrentMenu()->Initialize();
        EXPECT_FALSE(Screens().CurrentPopup()) << popup;
    }
}

TEST_F(Lobby, ModePopupReappearsAfterReturningFromItsMenu)
{
    ASSERT_TRUE(Play(R"([ { "tap": "LobbyMenuUI/Play" }, { "wait": 0.6 } ])"));
    // The handle follows this one popup. It is empty at the end although a popup of the same class
    // was shown again, so that one was a new object.
    const Handle<PopupUI> choice = Screens().CurrentPopup();
    choice->CloseUI();
    Screens().ShowMenu(*ClassInfo::Find("LeagueInfoMenuUI"));
    ASSERT_TRUE(Play(R"([ { "gone": "GameModeSelectPopupUI" }, { "wait": 0.6 },
                          { "tap": "TaskBarUI/Back" }, { "shown": "GameModeSelectPopupUI" },
                          { "tap": "GameModeSelectPopupUI/Close" }, { "wait": 0.5 } ])"));
    EXPECT_FALSE(choice);
}

TEST_F(Lobby, TheChestButtonShowsTheFirstThatIsReadyOrElseTheNext)
{
    // With no chest ready, the shortest wait wins and the lower index breaks a tie, hence 2 for
    // 7300, 3700, 3700. Among ready chests the first counts, not the one that has been ready
    // longest. The caption runs a second ahead: 3700 seconds are 01:01:40 but show as 01:01:39,
    // and a wait of 1 is already Open.
    const struct
    {
        std::vector<float> waits;
        int shown;
        std::string caption;
    } cases[] = {{{}, 0, "Chest"},
                 {{7300, 3700, 3700}, 2, "01:01:39"},
                 {{100, -5, -50}, 2, "Open"},
                 {{1}, 1, "Open"}};
    for (const auto& [waits, shown, caption] : cases)
    {
        const YxInvenChestItem* const chest = GiveChests(waits).SelectedChest();
        EXPECT_EQ(chest ? chest->Index() : 0, shown);
        EXPECT_EQ(TextOf("Chests/Caption"), caption);
        EXPECT_EQ(SceneObject::Find("Chests/New") != nullptr, caption == "Open");
        EXPECT_EQ(SceneObject::Find("Chests/NoChest") != nullptr, shown == 0);
    }
}

TEST_F(Lobby, TheChestButtonCountsDownByTheServersClock)
{
    GiveChests({100});
    // The chest opens at 09:01:40, so 40 seconds remain and 39 are shown. The menu isn't
    // initialized again, so the button has to notice the new time by itself.
    YxServerTime::Get().Refresh(ParseDateTime("2026-01-01 09:01:00"));
    EXPECT_TRUE(Play(R"([ { "shown": "Chests", "text": "00:00:39", "timeout": 1.5 } ])"));
    YxServerTime::Get().Refresh(ParseDateTime("2026-01-01 09:02:00"));
    EXPECT_TRUE(Play(R"([ { "shown": "Chests", "text": "Open", "timeout": 1.5 },
                          { "shown": "Chests/Sparkles" } ])"));
}

TEST_F(Lobby, GarageBadgeAppearsForNewChips)
{
    EXPECT_FALSE(SceneObject::Find("Garage/New"));
    Inventory().AddStateForInventoryItemList(eRESOURCE_INDEX::CHIP, YxInvenItem::State::New);
    EXPECT_TRUE(Play(R"([ { "shown": "Garage/New" } ])"));
}

TEST_F(Lobby, TaskBarAnimatesGoldChangesUntilItIsDestroyed)
{
    YxAccountInfo& account = YxUserInfo::Get().Account();
    const size_t listeners = account.OnSetGold.Count();
    account.SetGold(3450);
    m_World.RunSeconds(0.3);
    EXPECT_NEAR(std::stoi(TextOf("Gold/Amount")), 2950, 100);
    m_World.RunSeconds(0.5);
    EXPECT_EQ(TextOf("Gold/Amount"), "3450");

    // Destroyed at once, since the listener count is read without running another frame. The last
    // check then looks at a different bar, as this one is gone.
    TaskBarUI::Get()->Object().DestroyNow();
    EXPECT_EQ(account.OnSetGold.Count(), listeners - 1);
    EXPECT_FALSE(UIServices::taskBar->RightAnchor());
    EXPECT_EQ(ShownTaskBarParts(), "") << "a new task bar stays hidden until a menu opens";
}

TEST_F(Lobby, TaskBarStaysUnchangedWithoutNewData)
{
    TaskBarUI& bar = *TaskBarUI::Get();
    bar.ShowTitle(true, "Text_Shop");
    // An empty key keeps the title, and without a game room the track info stays hidden.
    bar.ShowTitle(true, "");
    bar.ShowTrackInfo(true);
    bar.Show(SceneObject::Create("Menu").Add<MenuWithoutARow>());
    EXPECT_EQ(ShownTaskBarParts(), "TitleProfilePurse");
    EXPECT_EQ(TextOf("TitlePlate/Title"), "Shop");

    const YxTrackData& track = YxDataManager::Get().Tracks().front();
    SceneObject::Create("Players")
        .Add<YxPlayerManager>()
        .CreateGameRoom(eGameMode::SPEED)
        .SetTrackData(track);
    bar.ShowTrackInfo(true);
    EXPECT_EQ(TextOf("Track/TrackName"), track.Name());
}
