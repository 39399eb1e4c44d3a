/*
 * Tests the time attack menu and the rank promotion popup through what they show on screen. The
 * fixture fills the account and track cache directly, so no server is needed. SetRanking writes a
 * ranking to the cache, and NotifyRankingLoaded then raises the network callback by hand; the menu
 * shows the new rows after that call, so the order matters. AwaitRequestedPaths returns the web
 * requests made since it was last called, which lets a test count the requests of a single step.
 */
#include "engine/widget/control/Button.h"
#include "game/core/YxPrefs.h"
#include "game/league/timeattack/PopupRankPromotion.h"
#include "game/league/timeattack/TimeAttackEvents.h"
#include "game/league/timeattack/TimeAttackModeMenuUI.h"
#include "game/league/timeattack/TimeAttackTrackScrollView.h"
#include "game/net/hub/YxNetworkInterface.h"
#include "game/protocol/RecordTable.h"
#include "game/protocol/web/WebPaths.h"
#include "tests/game/results/BrokenWeb.h"
#include "tests/game/results/ResultTest.h"

class TimeAttackMenu : public ResultTest
{
protected:
    // Other runs get the uuid 1000 + rank, so this one can't collide with them.
    static constexpr int32_t OwnUuid = 7;

    TimeAttackMenu()
    {
        YxNetwork::Account accountInfo;
        accountInfo.uuid = OwnUuid;
        accountInfo.nick_name = "Maple";
        account.SetAccountInfo(accountInfo);
        cache.SetTrackData(ReadRecordTable<YxNetwork::S_MAP>("Server/map"));
        m_Tracks = cache.GetTimeAttackTrackList();
    }

    // Fills the first track's ranking. The time at rank n is 83.456 + n seconds; only the player
    // has a name.
    void SetRanking(int runs, int ownRank)
    {
        std::vector<YxNetwork::RankList> ranking(static_cast<size_t>(runs));
        // Ranks start at 1 and the vector at 0, so rank n is stored at index n - 1. An ownRank of
        // 0 matches no rank and leaves the player out.
        for (int rank = 1; rank <= runs; ++rank)
            ranking[size_t(rank - 1)] = {rank == ownRank ? OwnUuid : 1000 + rank,
                                         83'456 + 1000 * rank};
        cache.SetTimeAttackRankData(m_Tracks[0].Index(), ranking);
        // The cases share one cache, so names stored by an earlier call have to go before the
        // player's is stored again.
        cache.ClearAllUserInfoData();
        YxNetwork::UserSimpleInfo own;
        own.uuid = OwnUuid;
        own.nick_name = "Maple";
        if (ownRank > 0)
            cache.SetAllUserInfoData({own});
    }
    void NotifyRankingLoaded() { m_Web.Client().OnUTimeAttackRankingInit(m_Tracks[0].Index()); }

    TimeAttackModeMenuUI& Open() { return *m_UI.ShowMenu<TimeAttackModeMenuUI>(); }
    bool IsLoading() const { return m_UI.LoadingUI()->IsRunning(); }
    Texts Runs() { return Rows("Ranking/View"); }
    YxUIScrollView& List() { return *Below("Ranking/View").Get<YxUIScrollView>(); }

    BrokenWeb m_Web;
    std::vector<YxTrackData> m_Tracks;
};

TEST_F(TimeAttackMenu, OwnStandingIsShownBeyondTheFirstHundred)
{
    struct Case
    {
        int runs;
        int ownRank;
        std::string standing;
    };
    // Up to rank 100 the separate line stays empty. Times are cut to hundredths, not rounded: rank
    // 250 takes 83.456 + 250 = 333.456 seconds, which is shown as 05:33:45.
    const Case cases[] = {{120, 57, ""},
                          {120, 100, ""},
                          {250, 250, "Maple|250|05:33:45"},
                          {250, 101, "Maple|101|03:04:45"},
                          {3, 0, "Maple|Not ranked|00:00:00"},
                          {0, 0, "Maple|Not ranked|00:00:00"}};
    Open();
    for (const Case& each : cases)
    {
        SetRanking(each.runs, each.ownRank);
        NotifyRankingLoaded();
        EXPECT_EQ(VisibleText("OwnStanding"), each.standing) << each.ownRank;
        EXPECT_EQ(VisibleText("Status"), each.runs == 0 ? "Nobody yet" : "");
        EXPECT_EQ(Runs().empty(), each.runs == 0);
    }
    // Without a ranked run, the time comes from this preference, which is in seconds. While it was
    // unset, the cases above showed 00:00:00.
    YxPrefs::SetFloat("InGameBestTime_TimeAttack" + std::to_string(m_Tracks[0].Index()), 83.456f);
    SetRanking(3, 0);
    NotifyRankingLoaded();
    EXPECT_EQ(VisibleText("OwnStanding"), "Maple|Not ranked|01:23:45");

    SetRanking(2, 2);
    NotifyRankingLoaded();
    EXPECT_EQ(Runs(), (Texts{"1|Player_1001|01:24:45", "2|Maple|01:25:45"}));
}

TEST_F(TimeAttackMenu, ButtonsStepThroughTheRowsAndStopAtTheEnds)
{
    Open();
    // A failed request clears the list, so the opening request is dealt with before the rows are
    // set.
    m_Web.AwaitRequestedPaths();
    SetRanking(7, 0);    // the list shows five rows at a time
    NotifyRankingLoaded();
    std::vector<int> tops;
    for (const std::string button : {"Faster", "Slower", "Slower", "Slower", "Faster"})
    {
        ASSERT_TRUE(Play(R"([ { "wait": 1 }, { "tap": ")" + button + R"(" }, { "wait": 1.5 } ])"));
        // Dividing by the cell height gives the index of the top row. With seven rows and five
        // visible, it can range from 0 to 2, so the first "Faster" and the third "Slower" change
        // nothing.
        tops.push_back(int(std::lround(List().ScrollDistance() / List().cellHeight)));
    }
    EXPECT_EQ(tops, (std::vector{0, 1, 2, 2, 1}));
}

TEST_F(TimeAttackMenu, RankingIsRequestedOncePerChosenTrack)
{
    TimeAttackModeMenuUI& menu = Open();
    EXPECT_EQ(ChosenTimeAttackTrack()->Index(), m_Tracks[0].Index());
    EXPECT_TRUE(IsLoading());
    SetRanking(3, 0);
    NotifyRankingLoaded();
    EXPECT_FALSE(IsLoading());
    menu.Initialize();    // the game calls this again when a menu above this one closes
    EXPECT_EQ(m_Web.AwaitRequestedPaths(), Texts{YxNetwork::WebPaths::TimeAttackRanking});

    // The first card is already chosen, so tapping it adds no request. The one path expected below
    // comes from the second card.
    ASSERT_TRUE(Play(R"([ { "tap": "Tracks/Card", "nth": 1 }, { "tap": "Tracks/Card", "nth": 2 },
                          { "shown": "Tracks/Chosen" } ])"));
    EXPECT_EQ(ChosenTimeAttackTrack()->Index(), m_Tracks[1].Index());
    EXPECT_EQ(m_Web.AwaitRequestedPaths().size(), 1u);
}

TEST_F(TimeAttackMenu, FailedRankingRequestClearsTheListAndCanBeRepeated)
{
    Open();
    SetRanking(3, 0);
    NotifyRankingLoaded();
    m_Web.AwaitRequestedPaths();
    // Top rank data has to exist beforehand, or finding it empty after the failure would prove
    // nothing.
    YxNetwork::TrackOneTimes record;
    record.track_on_times = {1, 2, 3};
    cache.SetTimeAttackTopRankData(record);

    ASSERT_TRUE(Play(R"([ { "tap": "Tracks/Card", "nth": 2 } ])"));
    m_Web.AwaitRequestedPaths();
    EXPECT_FALSE(IsLoading());
    EXPECT_EQ(Runs(), Texts{});
    EXPECT_TRUE(cache.GetTimeAttackTopRankData().track_on_times.empty());
    // The chosen track is still the same, yet this event has to cause a new request.
    RankListChanged.Send();
    EXPECT_EQ(m_Web.AwaitRequestedPaths().size(), 1u);
}

TEST_F(TimeAttackMenu, StartRequestTimesOutAndLateResponsesAreIgnored)
{
    Open();
    m_Web.AwaitRequestedPaths();
    ASSERT_TRUE(Play(R"([ { "tap": "Play" } ])"));
    EXPECT_TRUE(IsLoading());
    Wait(ServerWait::GameServerTimeoutSeconds + 0.1);
    EXPECT_FALSE(IsLoading());
    // The response arrives after the timeout has ended the wait, so it must not start a game.
    YxGlobals::netLobby->OnResponseTimeAttackModeStart();
    EXPECT_FALSE(YxGlobals::is_Ingame);

    EXPECT_TRUE(m_UI.HandleBackButton());
    Wait(0.5);
    EXPECT_FALSE(m_UI.CurrentMenu() || YxGlobals::PlayerM->IsGameRoomActive());
    // A listener left behind would still be called for a menu that has closed.
    EXPECT_TRUE(YxGlobals::netLobby->OnTimeAttackRankingInitListeners.IsEmpty());
}

TEST_F(TimeAttackMenu, WithoutTracksThereIsNothingToPlay)
{
    // The constructor has already loaded the tracks, so they are removed before the menu opens.
    cache.ClearTrackData();
    Open();
    Wait(0.5);
    EXPECT_EQ(m_Web.AwaitRequestedPaths(), Texts{});
    EXPECT_FALSE(IsLoading() || Below("Play").Get<engine::Button>()->IsUsable());
    EXPECT_EQ(VisibleText("Status"), "Nobody yet");
    EXPECT_TRUE(IsShown("NoTracks"));
    EXPECT_EQ(m_Log.Text(), "");
}

TEST_F(TimeAttackMenu, TheFirstThreeRanksHaveTheirCup)
{
    PopupRankPromotion& popup = *m_UI.ShowPopup<PopupRankPromotion>(nullptr);
    // Rank 21 shows that the cup depends on the whole number, not its last digit, and that the
    // text is "No. 21" rather than an ordinal.
    for (const auto& [rank, text] : {std::pair{2, "2nd"}, {21, "No. 21"}})
    {
        popup.ShowMyRankStatus(rank);
        EXPECT_EQ(VisibleText("Place"), text);
        EXPECT_EQ(IsShown("Second"), rank == 2);
        EXPECT_EQ(IsShown("Effect"), rank == 2);
        EXPECT_FALSE(IsShown("First") || IsShown("Third"));
    }
}
