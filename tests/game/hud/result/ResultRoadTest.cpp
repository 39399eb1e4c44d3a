#include "game/hud/result/ResultRoad.h"

#include "engine/widget/control/Slider.h"
#include "game/flow/YxSceneMgr.h"
#include "game/hud/result/YxIngameUIResult.h"
#include "game/hud/result/YxIngameUIReward.h"
#include "game/protocol/web/WebPaths.h"
#include "game/race/RaceEvents.h"
#include "game/results/places/GameResultPopupUI.h"
#include "game/results/times/GameResultPopupUI_TimeAttack.h"
#include "game/vehicle/RaceField.h"
#include "tests/game/results/BrokenWeb.h"
#include "tests/game/results/ResultTest.h"

using enum DqTeamColor;
namespace WebPaths = YxNetwork::WebPaths;

// Lets a test set the ranking directly, without driving. The list replaces the previous one, and
// its order is the order of the cars at the finish.
class FinishedRace : public RaceField
{
    COMPONENT(FinishedRace, RaceField)

public:
    void Rank(CarList cars) { rankedVehicles = std::move(cars); }
};
DESCRIBE(FinishedRace)

class RaceEnd : public ResultTest, RaceNetwork
{
protected:
    RaceEnd()
    {
        // The fixture itself plays the network, so m_IsOnline decides whether the code under test
        // believes that it is online. The cast picks the interface to register.
        YxGameGlobals::Use(static_cast<RaceNetwork*>(this));
        YxGameGlobals::m_ScriptGM = m_Race;
        m_Race.Rank(CarsOf({{"Ann", 1, 60}, {"Me", 2, 61}}));
        Frame();
    }
    // Takes the fixture out again, because the global pointer would otherwise outlive it.
    ~RaceEnd() override { YxGameGlobals::Use(static_cast<RaceNetwork*>(nullptr)); }

    bool IsInOnlineRace() const override { return m_IsOnline; }

    YxRoomData& GoOnline(eGameMode mode, int bots)
    {
        m_IsOnline = true;
        YxRoomData& room = YxGlobals::PlayerM->CreateGameRoom(mode);
        room.SetBotPlayerCount(bots);
        // Two updates leave a rating of 1000 with a last change of +100 from an earlier race. A
        // test can then tell an old change from a new one.
        league.UpdateUserLeagueInfo(mode, 900);
        league.UpdateUserLeagueInfo(mode, 1000);
        return room;
    }
    bool IsResultShown() { return m_UI.GetOpenedUI<GameResultPopupUI>() != nullptr; }
    void OpenRewards()
    {
        // In a helper, a failed ASSERT leaves just the helper, and the calling test goes on.
        ASSERT_TRUE(Play(R"([ { "tap": "GameResultPopupUI/Next" },
                              { "shown": "GameResultRewardPopupUI/Lobby" } ])"));
    }
    std::string Reward(const std::string& part)
    {
        return VisibleText("GameResultRewardPopupUI/" + part);
    }

    bool m_IsOnline = false;
    BrokenWeb m_Web;
    FinishedRace& m_Race = engine::SceneObject::Create("Race").Add<FinishedRace>();
    // Members are created in this order and before the constructor's body, so the road exists
    // before the race is made the global one.
    ResultRoad& m_Road = Make<ResultRoad>(R"({ "template": "UI_Prefabs/Hud/Result/ResultRoad" })");
};

// --- the road ---

TEST_F(RaceEnd, OfflineOnlyTheResultPopupIsShown_AndOnlyOnce)
{
    m_Road.ShowResult();
    m_Road.ShowResult();
    EXPECT_EQ(VisibleText("GameResultPopupUI/Next"), "Lobby");
    EXPECT_EQ(m_Web.AwaitRequestedPaths(), Texts{});
    m_UI.CurrentPopup()->DestroyUI();
    // Gives a second popup time to open, in case the repeated call had queued one.
    Wait(0.5);
    EXPECT_FALSE(m_UI.CurrentPopup());
}

TEST_F(RaceEnd, LeadingARaceThatNobodyFinishedIsNoVictory)
{
    // Nobody has a time, but everybody has a rank, as after some online races.
    m_Race.Rank(CarsOf({{"Me", 1}, {"Ann", 2}}));
    m_Road.ShowResult();
    EXPECT_FALSE(IsShown("GameResultPopupUI/Celebration"));
}

TEST_F(RaceEnd, OnlineThePopupsWaitForBothReplies)
{
    GoOnline(eGameMode::SPEED, 0);
    m_Race.Rank(CarsOf({{"Ann", 1, 60}, {"Bo", 2, 61}, {"Me"}}));
    m_Road.ShowResult();
    m_Web.Client().OnCompleteReceiveLeagueModeGameRewards(75, -1);
    // A second reward reply must neither replace the 75 gold of the first nor pass for the missing
    // reply about the rating.
    m_Web.Client().OnCompleteReceiveLeagueModeGameRewards(1, -1);
    EXPECT_FALSE(IsResultShown());
    // The new rating has to be stored before the listeners are told, since the popup shows it: 994
    // - 1000 = -6.
    league.UpdateUserLeagueInfo(eGameMode::SPEED, 994);
    m_Web.Client().OnResponseLeagueRankingListListeners(true);
    ASSERT_TRUE(IsResultShown());

    const Texts requestedPaths = m_Web.AwaitRequestedPaths();
    EXPECT_EQ(std::ranges::count(requestedPaths, WebPaths::LeagueRanking), 1);
    EXPECT_EQ(std::ranges::count(requestedPaths, WebPaths::BotRatingInfo), 0);
    OpenRewards();
    EXPECT_EQ(Reward("Ranking"), "Your place") << "third place gets its cup even without finishing";
    EXPECT_EQ(Reward("Numbers"), "994|(-6)");
    EXPECT_EQ(Reward("Rewards"), "75 gold");
}

TEST_F(RaceEnd, WithoutBotsTheRetireCountdownRequestsTheRatingOnce)
{
    GoOnline(eGameMode::SPEED, 0);
    // The first step of the countdown sends the request, and the next must not repeat it.
    for (const int left : {9, 8})
        RetireCount.Send(left);
    EXPECT_EQ(m_Web.AwaitRequestedPaths(), Texts{WebPaths::LeagueRanking});
}

TEST_F(RaceEnd, FailedRequestsCountAsEmptyReplies)
{
    GoOnline(eGameMode::ITEMTEAM, 4);
    // With bots in the room, the countdown alone requests nothing; the requests follow when the
    // result is shown.
    RetireCount.Send(9);
    EXPECT_EQ(m_Web.AwaitRequestedPaths(), Texts{});
    m_Race.SetGameMode(eGameMode::ITEMTEAM);
    // Blue wins although the first driver is red, so the popup has to use m_TeamWin and not the
    // ranking.
    m_Race.m_TeamWin = BLUE;
    m_Race.Rank(CarsOf({{"Bo", 1, 60, RED}, {"Ann", 2, 61, BLUE}, {"Me", 3, 62, BLUE}}));
    m_Road.ShowResult();
    m_Road.ShowResult();
    const Texts requestedPaths = m_Web.AwaitRequestedPaths();
    EXPECT_EQ(std::ranges::count(requestedPaths, WebPaths::BotRatingInfo), 1);
    EXPECT_EQ(std::ranges::count(requestedPaths, WebPaths::GameReward), 1);

    EXPECT_EQ(VisibleText("GameResultPopupUI/WinningTeam"), "Blue team")
        << "the winning team isn't the first driver's";
    OpenRewards();
    EXPECT_EQ(Reward("Ranking"), "Victory!");
    // Shows no change, because the last change of the rating is from an earlier race.
    EXPECT_EQ(Reward("Numbers"), "1000");
    EXPECT_EQ(Reward("Rewards"), "");
    m_UI.CurrentPopup()->DestroyUI();
    Wait(0.5);
    EXPECT_FALSE(m_UI.CurrentPopup());
}

TEST_F(RaceEnd, ATeamRaceWithoutAWinningTeamShowsNoCupAndCountsAsDefeat)
{
    GoOnline(eGameMode::ITEMTEAM, 4);
    m_Race.SetGameMode(eGameMode::ITEMTEAM);
    m_Race.Rank(CarsOf({{"Me", NoRank, engine::Infinity, RED}, {"Bo", 1, 60, BLUE}}));
    m_Road.ShowResult();
    m_Web.AwaitRequestedPaths();
    // Without a winning team both lists are still filled, and the player's team stands under
    // Winners. The missing cup and the reward popup's text show that this is no victory.
    EXPECT_EQ(Rows("GameResultPopupUI/Winners"), Texts{"2|Me|Retired|0"});
    EXPECT_EQ(Rows("GameResultPopupUI/Losers"), Texts{"2|Bo|01:00:00|0"});
    EXPECT_FALSE(IsShown("GameResultPopupUI/Cup"));
    OpenRewards();
    EXPECT_EQ(Reward("Ranking"), "Defeat");
}

TEST_F(RaceEnd, ALeaverGetsAMessageAndReturnsToTheLobby)
{
    GoOnline(eGameMode::SPEED, 0).SetLeaverStatus(true);
    m_Road.ShowResult();
    EXPECT_EQ(m_Web.AwaitRequestedPaths(), Texts{});
    EXPECT_FALSE(IsResultShown());
    ASSERT_TRUE(Play(R"([ { "shown": "BasicPopupUI", "textKey": "Msg_LeaveGameRoomPenalty" } ])"));

    // The scene manager is added in a disabled state, and the test then looks just at whether a
    // change of scene has been asked for.
    engine::SceneObject::Create("Scenes").Add<YxSceneMgr>().SetEnabled(false);
    m_UI.CurrentPopup()->HandleBackButton();
    Wait(0.2);
    EXPECT_TRUE(YxSceneMgr::IsChangingScene());
}

TEST_F(RaceEnd, ATimeAttackHasItsOwnPopupAndSendsNoRequests)
{
    GoOnline(eGameMode::TIMEATTACK, 0);
    // The laps add up to the total: 10 + 11 + 12 = 33.
    m_Road.ShowTimeAttackResult({10, 11, 12}, 33);
    EXPECT_EQ(VisibleText("GameResultPopupUI_TimeAttack/Total"), "Total|00:33:00|00:33:00");
    EXPECT_EQ(m_Web.AwaitRequestedPaths(), Texts{});

    engine::SceneObject::Create("Scenes").Add<YxSceneMgr>().SetEnabled(false);
    // Space is also the key for boosting, so pressing it must not close the popup. Tapping the
    // Lobby button does.
    ASSERT_TRUE(Play(R"([ { "wait": 0.5 }, { "key": "Space" }, { "wait": 0.2 } ])"));
    EXPECT_FALSE(YxSceneMgr::IsChangingScene()) << "players who still boost must see their time";
    ASSERT_TRUE(Play(R"([ { "tap": "GameResultPopupUI_TimeAttack/Lobby" }, { "wait": 0.2 } ])"));
    EXPECT_TRUE(YxSceneMgr::IsChangingScene());
}

// --- the panels inside the race screen ---

TEST_F(RaceEnd, ResultPanelListsDriversWithoutTeams)
{
    EXPECT_FALSE(IsShown("ResultPanel"));
    m_Race.Rank(CarsOf({{"Ann", 1, 125.456f}, {"Me"}}));
    m_Road.m_UIResult->Show();
    // 125.456 seconds are 2 minutes, 5 seconds and 45 hundredths; the rest is cut off, not
    // rounded. A car without a time counts as retired.
    EXPECT_EQ(Rows("AloneRows"), (Texts{"1|Ann|02:05:45|-|-", "2|Me|Retired|-|-"}));
    const auto& rows = Below("AloneRows").Children();
    // Rows are placed downwards from 0 in steps of 66.6, so the second one is at -66.6.
    EXPECT_FLOAT_EQ(rows[1]->LocalPosition().y, -66.6f);
    EXPECT_FALSE(rows[0]->FindBelow("Own")->Get<engine::Sprite>()->IsEnabled());
    EXPECT_TRUE(rows[1]->FindBelow("Own")->Get<engine::Sprite>()->IsEnabled());
    EXPECT_TRUE(IsShown("ResultRestart"));
}

TEST_F(RaceEnd, ResultPanelPutsTheWinningTeamFirst)
{
    GoOnline(eGameMode::ITEMTEAM, 0);
    m_Race.SetGameMode(eGameMode::ITEMTEAM);
    m_Race.Rank(CarsOf({{"Ann", 1, 60, BLUE}, {"Bo", 2, 61, RED}, {"Me", 3, 62, BLUE}}));
    m_Road.m_UIResult->Show();
    // The rows are numbered anew after sorting by team: Me was third but follows Ann as 2, and Bo
    // was second but becomes 3.
    EXPECT_EQ(Rows("TeamRows"),
              (Texts{"1|Ann|01:00:00|-|-|-", "2|Me|01:02:00|-|-|-", "3|Bo|01:01:00|-|-|-"}));
    EXPECT_EQ(SpriteOf("TeamHead/Winners"), "Img_Profile_Blue");
    EXPECT_EQ(SpriteOf("TeamRows/Plate"), "Row_Blue");
    EXPECT_FALSE(IsShown("ResultRestart") || IsShown("AloneHead"));
}

TEST_F(RaceEnd, RewardPanelFillsItselfOnce)
{
    account.SetAccountLevelInfo(7, 0);
    engine::SceneObject& panel = m_Road.m_UIReward->Object();
    // Activating the panel is what fills it, and the short wait gives it the frames to do so.
    panel.SetActive(true);
    Wait(0.1);
    EXPECT_EQ(Rows("Prizes"), Texts(3, "Reward chest"));
    EXPECT_EQ(Rows("Records"), Texts(3, "Finished the track|1"));
    EXPECT_EQ(Below("Prizes").Children()[2]->LocalPosition(), glm::vec3(40, -160, 0));
    EXPECT_EQ(VisibleText("Experience"), "Lv 7|+480|+230");
    EXPECT_FLOAT_EQ(Below("UserBar/Before").Get<engine::Slider>()->Value(), 248.0f / 1215);
    EXPECT_EQ(SpriteOf("Tier"), "Emblem_League1");
    ASSERT_TRUE(Play(R"([ { "tap": "ProfileButton" }, { "shown": "ProfilePopupUI/Portrait" } ])"));

    // Switching the panel off and on again must not fill the lists a second time; they stay empty
    // instead of doubling.
    panel.SetActive(false);
    panel.SetActive(true);
    Wait(0.1);
    EXPECT_TRUE(Below("Prizes").Children().empty() && Below("Records").Children().empty());
    // Nothing at all may have been logged during the test.
    EXPECT_EQ(m_Log.Text(), "");
}
