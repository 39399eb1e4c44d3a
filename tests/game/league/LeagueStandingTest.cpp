/*
 * Checks the league menu, the ranking, the overview of classes and the promotion popup against
 * data that the tests store directly. OpenAs() sets the player's class and opens the menu anew,
 * and MakeRanking() fills the rankings of both leagues. The tests then read the widgets by name,
 * so they depend on the node names in the prefabs. Waits between the steps give menus and
 * animations time to finish.
 */
#include "engine/widget/picture/Sprite.h"
#include "engine/widget/text/Label.h"
#include "game/league/matchmaking/LeagueModeMenuUI.h"
#include "game/league/ranking/LeagueRankingMenuUI.h"
#include "game/league/ranking/LeagueRankingPopupUI.h"
#include "game/results/classes/LeaguePromotionPopupUI.h"
#include "tests/game/league/LeagueScreens.h"

class LeagueStanding : public LeagueScreens
{
protected:
    static LeagueInfo& League(eGameMode mode = eGameMode::SPEED)
    {
        return YxUserInfo::Get().League().GetUserLeagueInfo(mode);
    }
    // The class is stored after the old menu was told to close and before the new one opens. A
    // test can therefore call this several times with different classes.
    void OpenAs(LeagueClass leagueClass)
    {
        if (Interface().CurrentMenu())
            Interface().HandleBackButton();
        Wait(0.5);
        League().leagueClass = leagueClass;
        LeagueModeMenuUI::Open(eGameMode::SPEED);
        Wait(2);
    }
    // The player is 40th in the item league, and unranked in the speed league.
    static void MakeRanking()
    {
        std::vector<NetUserRankingInfo> rows(60);
        for (int index = 0; index < 60; ++index)
        {
            // Index 39 has rank 40 and belongs to the player. The others get distinct ids, such as
            // 5001 for index 1, and ratings fall from 1500 to 1441.
            rows[index].uuid = index == 39 ? OwnUuid() : 5000 + index;
            rows[index].rank = index + 1;
            rows[index].rating = 1500 - index;
        }
        // The brackets look like a formatting tag. The ranking has to show them as plain text.
        rows[0].nick_name = "[b]Ann";
        YxDataManager::Get().SetLeagueRankingData(eGameMode::ITEMTEAM, rows);
        // Only ranks 1 to 4 remain, so the player at index 39 is no longer in the list for the
        // speed league.
        rows.resize(4);
        YxDataManager::Get().SetLeagueRankingData(eGameMode::SPEED, rows);
        League(eGameMode::ITEMTEAM).rank = 40;
        League(eGameMode::SPEED).rank = 0;
    }
    static std::string SpriteOf(const char* node)
    {
        return engine::SceneObject::Find(node)->Get<engine::Sprite>()->SpriteName();
    }
};

TEST_F(LeagueStanding, PanelShowsClassRatingRangeAndRecord)
{
    // This replaces the whole record, so values of an earlier test can't remain in the members
    // that aren't named. OpenAs() fills in the class afterwards.
    League() = {.rating = 1234, .winCount = 21, .playCount = 64};
    OpenAs(LeagueClass::Gold);
    EXPECT_TRUE(Reads("Class", "Gold (Speed race)"));
    EXPECT_TRUE(Reads("Range", "Rating 1200 ~ 1299"));
    EXPECT_TRUE(Reads("Rating", "1234") && Reads("Rank", "-"));
    EXPECT_TRUE(Reads("Races", "64") && Reads("Wins", "21"));

    OpenAs(LeagueClass::GrandChampion);
    // The rating is still 1234 here. The range follows the class, not the player's rating, and the
    // highest class has no upper end.
    EXPECT_TRUE(Reads("Range", "Rating 2000 ~"));

    OpenAs(LeagueClass::None);    // a class without a rating range or tracks
    EXPECT_TRUE(IsShown("NoTracks") && !IsShown("Star1") && !IsUsable("Next"));
    // The missing first letter lets the search find both "Error" and "error".
    EXPECT_EQ(m_Log.Text().find("rror"), std::string::npos);
}

TEST_F(LeagueStanding, TheCarouselTurnsByButtonsAndDragsAndStopsAtItsEnds)
{
    constexpr LeagueClass ClassWithAllTracks = LeagueClass::GrandChampion;
    OpenAs(ClassWithAllTracks);
    const auto tracks =
        YxDataManager::Get().GetTrackListByLeague(eGameMode::SPEED, ClassWithAllTracks);
    const int last = int(tracks.size()) - 1;
    // The steps below go as far as index 2, so they need at least three tracks.
    ASSERT_GE(last, 2);
    // Checks name, description, map and both buttons together. With three tracks, index 0 allows
    // only Next, index 1 allows both buttons, and index 2 allows only Previous.
    const auto standsAt = [&](int index)
    {
        Wait(2);
        return Reads("Carousel", tracks[index].Name()) &&
               Reads("Description", tracks[index].Description()) &&
               SpriteOf("Map") == tracks[index].TrackMinimpap() &&
               IsUsable("Previous") == (index > 0) && IsUsable("Next") == (index < last);
    };
    EXPECT_TRUE(standsAt(0));
    // The second tap comes while the carousel is still moving.
    EXPECT_TRUE(Play(R"({ "tap": "Next" }, { "tap": "Next" })"));
    EXPECT_TRUE(standsAt(2));
    Tap("Previous");
    EXPECT_TRUE(standsAt(1));
    // A drag to the left moves on to the next track, from index 1 to 2.
    EXPECT_TRUE(Play(R"({ "drag": "Carousel/View", "by": [-420, 0] })"));
    EXPECT_TRUE(standsAt(2));
    // With exactly three tracks this loop doesn't run, as index 2 was already checked as the last
    // one.
    for (int index = 3; index <= last; ++index)
    {
        Tap("Next");
        EXPECT_TRUE(standsAt(index));
    }
}

TEST_F(LeagueStanding, RankingIsCachedAndAFailedRequestOpensNoMenu)
{
    OpenAs(LeagueClass::Bronze);
    const std::string failure = "HTTP/1.1 500 Oops\r\nContent-Length: 0\r\n\r\n";
    FakeReply(WebPaths::LeagueRanking, failure);
    Tap("LeagueRanking");
    EXPECT_EQ(PressOk().size(), 1u);
    FakeReply(WebPaths::LeagueRanking, failure);
    // No screen waits for this reply, so its failure isn't shown.
    Web().RequestLeagueRankingList();
    Settle();
    EXPECT_EQ(PressOk().size(), 0u);
    Web().RequestLeagueRankingList();    // not requested by the menu, so no ranking opens
    Settle();
    EXPECT_FALSE(IsLoading() || IsShown("LeagueRankingMenuUI"));

    Tap("LeagueRanking");
    EXPECT_TRUE(IsShown("LeagueRankingMenuUI"));
    // One request came from the first tap and two were made directly. The last tap added none, so
    // the menu opened with the ranking that the third request had brought.
    EXPECT_EQ(RequestsTo(WebPaths::LeagueRanking).size(), 3u);
    Tap("Close");
    EXPECT_TRUE(IsShown("LeagueModeMenuUI"));
}

TEST_F(LeagueStanding, TheRankingShowsThePlayerInTheListOrBelowIt)
{
    MakeRanking();
    for (const bool isPopup : {false, true})
    {
        SCOPED_TRACE(isPopup);
        if (isPopup)
            Interface().ShowPopup<LeagueRankingPopupUI>(nullptr);
        else
            LeagueRankingMenuUI::Open(eGameMode::SPEED);
        Wait(0.5);
        EXPECT_TRUE(Reads("Own/Rank", "Not ranked"));
        // The second row has no nickname, so its id 5001 appears as "Player_5001". The "4" is the
        // rank of the last row.
        EXPECT_TRUE(Reads("List", "[b]Ann") && Reads("List", "Player_5001") && Reads("List", "4"));
        EXPECT_TRUE(IsShown("List/Gold") && IsShown("List/Silver") && IsShown("List/Bronze"));

        for (const char* const tab : {"ItemTab", "FriendsTab"})
        {
            Tap(tab);
            // Rank 40 is among the 60 rows, so the player's plate is in the list and the separate
            // row below it must be hidden.
            EXPECT_TRUE(IsShown("List/OwnPlate") && Reads("List", "40") && !IsShown("OwnRow"));
        }
        Tap("Close");
    }

    // An empty ranking has to show its own message instead of rows, although the player's league
    // record still says rank 40.
    YxDataManager::Get().ClearRankingData();
    LeagueRankingMenuUI::Open(eGameMode::ITEMTEAM);
    Wait(0.5);
    EXPECT_TRUE(IsShown("Nobody") && !IsShown("List/Nickname"));
}

TEST_F(LeagueStanding, ClassesThatArentOpenAreLockedAndTracksOfHigherOnesCovered)
{
    std::vector<S_LEAGUE> classes(8);    // no row for the ninth class
    for (int row = 0; row < 8; ++row)
    {
        // Row 0 describes class 1 with offset 0, and row 7 describes class 8 with offset 700. Only
        // classes 1 to 4 are in use.
        classes[row].class_ = row + 1;
        classes[row].is_use = row < 4;
        classes[row].rating_offset = 100 * row;
    }
    YxDataManager::Get().SetLeagueData(classes);
    OpenAs(LeagueClass::Bronze);
    Tap("Leagues");
    Wait(1);

    // Writes each bar as its rating, then "v" if the "and below" mark is active, then "L" if the
    // emblem is a locked one. One comparison thus covers all bars and their order.
    std::string bars;
    for (const engine::SceneObject* const bar : engine::SceneObject::Find("Bars")->Children())
        bars += bar->FindBelow("Rating")->Get<engine::Label>()->Text() +
                (bar->FindBelow("AndBelow")->IsActive() ? "v" : "") +
                (bar->FindBelow("Emblem")->Get<engine::Sprite>()->SpriteName().ends_with("_lock")
                     ? "L "
                     : " ");
    // The first bar reads 99 and below, one less than the second row's offset of 100. The next
    // ones show their own offsets. Rows 4 to 7 aren't in use, hence the locks from 400 on, and the
    // ninth bar has no row, hence "-" and a lock.
    EXPECT_EQ(bars, "99v 100 200 300 400L 500L 600L 700L -L ");
    EXPECT_FALSE(IsUsable("DiamondTab"));

    Tap("SilverTab");
    EXPECT_TRUE(IsShown("Cover") && IsShown("Border") && !IsShown("Bars"));
    Tap("GoldTab");
    EXPECT_TRUE(Reads("Tracks", "Splash Island") && !IsShown("Cover"));
    Tap("OverviewTab");
    EXPECT_TRUE(IsShown("Bars") && !IsShown("Border"));
}

TEST_F(LeagueStanding, PromotionAndDemotionPopupsCloseOnlyByTheirButton)
{
    // Both passes end in Silver, so only the previous class decides between promotion and
    // demotion.
    for (const bool isPromotion : {true, false})
    {
        LeaguePromotionPopupUI::PopupInfo info;
        info.prevLeagueClass = isPromotion ? LeagueClass::Bronze : LeagueClass::Gold;
        info.newLeagueClass = LeagueClass::Silver;
        Interface().ShowPopup<LeaguePromotionPopupUI>(info);
        Wait(0.4);
        // The back button must do nothing here. The ribbon is read afterwards to prove that the
        // popup is still open.
        Interface().HandleBackButton();
        Wait(0.4);
        EXPECT_TRUE(Reads("Ribbon", isPromotion ? "Promoted to Silver!" : "Down to Silver"));
        EXPECT_EQ(IsShown("Fireworks"), isPromotion);
        EXPECT_EQ(IsShown("Demoted"), !isPromotion);
        // The button appears later than this. The tap below still succeeds because a script step
        // waits for its widget, within the script's timeout.
        EXPECT_FALSE(IsShown("Confirm"));
        Tap("Confirm");
        EXPECT_FALSE(Interface().CurrentPopup());
    }
}
