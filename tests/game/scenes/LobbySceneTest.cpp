/*
 * Tests what the player finds on entering the lobby: the menu of the last game mode, promotion
 * reports, messages and notices, also when the server is slow or gone. In LobbyReturn, a test
 * prepares the last room with MakeRoom, and Return then changes the scene and gives back what was
 * reported and opened. PromotionRecorder and Return share m_Outcome, so reports come before
 * screens in the result. Further tests use WholeGame directly for single play, and LeagueRoom for
 * a player who is away from a league room.
 */
#include "game/scenes/LobbyScene.h"

#include "game/context/TutorialLink.h"
#include "game/core/logs/LogManager.h"
#include "game/net/hub/YxNetworkInterface.h"
#include "game/net/login/YxLogin.h"
#include "game/net/web/YxNetworkLoadData.h"
#include "game/player/YxDataManager.h"
#include "game/player/YxUserInfo.h"
#include "game/settings/YxServerTime.h"
#include "game/sound/LobbySoundConfig.h"
#include "game/ui/YxUIMgr.h"
#include "tests/game/scenes/WholeGame.h"

#include <csignal>

using namespace engine;
using namespace game;

namespace
{
using Outcome = std::vector<std::string>;
using Status = YxRoomData::Status;

// Records the league promotions that the game reports to the publisher.
struct PromotionRecorder : PublisherSdk
{
    explicit PromotionRecorder(Outcome& outcome) : outcome(outcome) {}
    void Call(std::string_view, std::span<const Value> arguments) override
    {
        // The size is checked first, so that calls with fewer arguments don't read past the end.
        if (arguments.size() == 2 && arguments[0].Get<std::string>().ends_with("_PROMOTED"))
            outcome.push_back(arguments[1].Get<std::string>());
    }
    // Belongs to the fixture, which therefore has to outlive the recorder.
    Outcome& outcome;
};

class LobbyReturn : public WholeGame
{
protected:
    void SetUp() override
    {
        WholeGame::SetUp();
        GoToLobby();
        // Replaced only after GoToLobby, so that reports from the way there don't end up in the
        // first result.
        LogManager::Get().SetSdk(std::make_unique<PromotionRecorder>(m_Outcome));
        LogManager::Get().SetSdkSwitch(true);
        YxDataManager::Get().ClearGameModeData();
    }
    // Takes the recorder out while m_Outcome, to which it refers, still exists.
    void TearDown() override { LogManager::Get().SetSdk(nullptr); }

    // Prepares the last room as the lobby will find it. Callers can chain further changes, such as
    // SetLeaverStatus(true), as long as they do so before Return.
    static YxRoomData& MakeRoom(eGameMode mode, Status status, uint64_t number = 7)
    {
        YxGlobals::PlayerM->CreateGameRoom(mode).SetCurrentStatus(status);
        Room().SetServerRoomNumber(number);
        return Room();
    }
    // Returns to the lobby. The result lists the league promotions that the game has reported, then
    // the open screens. The lobby itself and messages are left out.
    Outcome Return()
    {
        Scenes().ChangeScene(SceneType::Lobby);
        m_SceneChangeSeconds = RunUntil([] { return !Scenes().IsChangingScene(); });
        // Only this layer is searched, so a screen on another layer doesn't show up in the result.
        const SceneObject& layer = *YxUIMgr::Get()->GetLayerRootObject(YxUILayer::Default);
        // LeagueModeMenuUI serves several modes, so its ID is listed instead of its class, for
        // example SpeedModeUI or ItemModeUI.
        for (const ManagedUI* const screen : layer.GetAllInSubtree<ManagedUI>())
            if (const std::string name(screen->Class().Name()); name == "LeagueModeMenuUI")
                m_Outcome.push_back(EnumName(screen->ID()));
            else if (name != "LobbyMenuUI" && name != "BasicPopupUI")
                m_Outcome.push_back(name);
        // Leaves m_Outcome empty, so that the next call lists only what is new.
        return std::exchange(m_Outcome, {});
    }
    // Gives the popup one second to appear. The result is a plain bool, so a test can also expect
    // that a message stays away.
    bool Shows(const std::string& textKey)
    {
        return Play(R"([ { "shown": "BasicPopupUI", "timeout": 1, "textKey": ")" + textKey +
                    "\" } ]");
    }

    Outcome m_Outcome;
    double m_SceneChangeSeconds = 0;
};
}    // namespace

TEST_F(LobbyReturn, ReopensTheMenuOfThePreviousGameMode)
{
    // Runs in about real time, because the test limits how long the lobby waits for responses.
    m_FramePause = std::chrono::milliseconds(16);
    // With number 7, SPEED and ITEMTEAM reopen their menu and give up the room, while ITEM opens
    // nothing and keeps it. With number 0, SPEED opens nothing and keeps the room too, but
    // TIMEATTACK still reopens its menu.
    const struct
    {
        eGameMode mode;
        uint64_t number;
        Outcome outcome;
        bool keepsRoom;
    } cases[] = {{eGameMode::SPEED, 7, {"SpeedModeUI"}, false},
                 {eGameMode::ITEMTEAM, 7, {"ItemModeUI"}, false},
                 {eGameMode::SPEED, 0, {}, true},
                 {eGameMode::ITEM, 7, {}, true},
                 {eGameMode::TIMEATTACK, 0, {"TimeAttackModeMenuUI"}, true}};
    for (const auto& each : cases)
    {
        MakeRoom(each.mode, Status::GameStarted, each.number);
        EXPECT_EQ(Return(), each.outcome);
        EXPECT_EQ(Room().IsValid(), each.keepsRoom);
        EXPECT_LT(m_SceneChangeSeconds, LobbyScene::MaxSecondsForReplies)
            << "the lobby must open as soon as the replies have arrived";
    }

    // The league runs from 10:00 to 11:00 and the server time is set to 09:00. Outside these hours
    // the lobby offers the choice of modes instead of the speed menu, even though is_open is true.
    YxNetwork::LeagueOpenTime hours;
    hours.type = 1;
    hours.is_open = true;
    hours.open_time = "10:00:00";
    hours.close_time = "11:00:00";
    YxDataManager::Get().AddGameModeOpenTimeData(hours);
    YxServerTime::Get().Refresh(ParseDateTime("2026-01-01 09:00:00"));
    MakeRoom(eGameMode::SPEED, Status::GameStarted);
    EXPECT_EQ(Return(), Outcome{"GameModeSelectPopupUI"});
}

TEST_F(LobbyReturn, ReportsOnlyPromotionsFromTheLastRace)
{
    // Makes the current class differ from the previous one, which is what the lobby reports as a
    // promotion.
    const auto promote = []
    {
        LeagueInfo& league = YxUserInfo::Get().League().GetUserLeagueInfo(eGameMode::SPEED);
        league.prevLeagueClass = LeagueClass::Silver;
        league.leagueClass = LeagueClass::Gold;
    };
    promote();
    MakeRoom(eGameMode::SPEED, Status::GameStarted);
    EXPECT_EQ(Return(), (Outcome{"Gold", "SpeedModeUI"}));

    promote();    // in an earlier race, so it must not be reported now
    // The player left this race after its start. With the status RoomJoinedNT, the next test
    // expects the penalty message instead.
    MakeRoom(eGameMode::SPEED, Status::GameStarted).SetLeaverStatus(true);
    EXPECT_EQ(Return(), Outcome{"SpeedModeUI"});
    EXPECT_FALSE(Shows("Msg_LeaveGameRoomPenalty")) << "the race has already shown this message";
}

TEST_F(LobbyReturn, ShowsPenaltyAndNoticesUnlessTheConnectionIsLost)
{
    YxGlobals::login->UseYxSdk = true;
    // Acts as the tutorial manager as long as this local object lives; the destructor resets the
    // pointer so that it doesn't dangle. The tutorial is under way until CheckingEvent is first
    // called, which returns true that once and false from then on.
    struct WaitingTutorial : TutorialLink
    {
        WaitingTutorial() { s_TutorialManager = this; }
        ~WaitingTutorial() override { s_TutorialManager = nullptr; }
        bool IsUnderWay() const override { return isDue; }
        bool CheckingEvent() override { return std::exchange(isDue, false); }
        bool isDue = true;
    } tutorial;
    EXPECT_EQ(Return(), Outcome{"MyRoomMenuUI"});
    // The reward comes first, and the notices open only after Escape has closed it.
    EXPECT_TRUE(Play(R"([ { "shown": "Tutorial_RewardGet" }, { "wait": 1 }, { "key": "Escape" },
                          { "shown": "WebViewPopupUI" } ])"));
    EXPECT_EQ(Return(), Outcome{}) << "the notices must only open once, after the reward";

    // Reset so that the notices can open a second time. They have to wait until the penalty
    // message is answered.
    YxGlobals::isNoticePopupShown = false;
    MakeRoom(eGameMode::SPEED, Status::RoomJoinedNT).SetLeaverStatus(true);
    EXPECT_EQ(Return(), Outcome{"SpeedModeUI"});
    EXPECT_TRUE(Shows("Msg_LeaveGameRoomPenalty"));
    EXPECT_TRUE(Play(R"([ { "tap": "BasicPopupUI/Ok" }, { "shown": "WebViewPopupUI" } ])"));

    // Handles the packet as if the server had just sent it. Nothing is tapped between the two
    // checks of messages below, so the second must not depend on an answer to the first.
    YxGlobals::net_interface->ProcessTCP(YxNetwork::EPacket::PKT_LOGIN_SERVER_OTHER_PLACE_LOGIN);
    MakeRoom(eGameMode::SPEED, Status::RoomJoinedNT).SetLeaverStatus(true);
    EXPECT_EQ(Return(), Outcome{"SpeedModeUI"});
    EXPECT_TRUE(Shows("Msg_LoginError_OtherLogin"));
    EXPECT_TRUE(Shows("Msg_LeaveGameRoomPenalty")) << "the server keeps the connection";

    YxGlobals::isNoticePopupShown = false;
    // Unlike the packet above, this ends the connection. The same room still reopens its menu, but
    // without the penalty message.
    YxGlobals::net_interface->DeclareConnectionLost();
    MakeRoom(eGameMode::SPEED, Status::RoomJoinedNT).SetLeaverStatus(true);
    EXPECT_EQ(Return(), Outcome{"SpeedModeUI"});
    EXPECT_FALSE(Shows("Msg_LeaveGameRoomPenalty"));
}

TEST_F(LobbyReturn, OpensEvenIfTheServerDoesNotRespond)
{
    m_FramePause = {};
    // A stopped process keeps its connections open, so requests stay unanswered instead of
    // failing.
    kill(Server().ProcessId(), SIGSTOP);
    YxGlobals::login->m_OfflineMode = true;
    Return();
    EXPECT_LT(m_SceneChangeSeconds, 1.5) << "offline, the lobby must not wait for a server";

    YxGlobals::login->m_OfflineMode = false;
    MakeRoom(eGameMode::TIMEATTACK, Status::GameStarted);
    EXPECT_EQ(Return(), Outcome{"TimeAttackModeMenuUI"});
    // Online, the lobby waits for the replies up to its limit and then opens anyway. The extra 1.5
    // seconds are for the scene change itself, as in the offline case.
    EXPECT_LT(m_SceneChangeSeconds, LobbyScene::MaxSecondsForReplies + 1.5);

    // While the lobby waits, only a system popup can be answered.
    YxGlobals::PlayerM->RemoveGameRoom();
    Scenes().ChangeScene(SceneType::Lobby);
    // Runs into the middle of the wait, with the scene change still going on.
    m_World.RunSeconds(2);
    EXPECT_FALSE(YxInputMgr::Get()->IsInputEnabled());
    bool isAnswered = false;
    YxGlobals::login->Callbacks().ShowMessage("Msg_CommonError", [&] { isAnswered = true; });
    EXPECT_TRUE(Play(R"([ { "tap": "BasicPopupUI/Ok" }, { "gone": "BasicPopupUI" } ])"));
    // The scene must still be changing, which shows that answering the message didn't end the
    // wait.
    EXPECT_TRUE(isAnswered && Scenes().IsChangingScene());
    // Now the connections break, so the pending requests fail. The frame pause lets real time pass
    // in which the game can notice this.
    Server().Kill();
    m_FramePause = std::chrono::milliseconds(10);
    // Waits for the error message first, so that the five seconds below count from the failure.
    RunUntil([] { return SceneObject::Find("BasicPopupUI") != nullptr; });
    EXPECT_LT(RunUntil([] { return !Scenes().IsChangingScene(); }), 5) << "a failure ends the wait";
}

TEST_F(LobbyReturn, MessagesDuringTheSceneChangeAppearAfterwards)
{
    struct Inbox : NoticeReceiver
    {
        // Hands out the notice once and then empty strings, so it can't appear twice.
        std::string GetMessage() override { return std::exchange(notice, {}); }
        std::string notice = "Double gold!";
    };
    Scenes().ChangeScene(SceneType::Lobby);
    // One frame gets the scene change going before the messages arrive.
    m_World.RunFrame(1.0 / 60);
    const auto before = std::exchange(UIServices::notices, std::make_shared<Inbox>());
    YxGlobals::login->Callbacks().ShowQuestion("Msg_CommonError_Retry", {}, {});
    RunUntil([] { return !Scenes().IsChangingScene(); });
    EXPECT_TRUE(Shows("Msg_CommonError_Retry"));
    EXPECT_TRUE(Play(R"([ { "tap": "BasicPopupUI/Ok" },
        { "shown": "NoticeMessageUI/Text", "text": "Double gold!" } ])"));
    // The receiver is shared beyond this test, so it must be put back. The checks above use
    // EXPECT, not ASSERT, so that a failure doesn't skip this line.
    UIServices::notices = before;
}

TEST_F(LobbyReturn, RankingIsRequestedOnceAMinuteAndAFailureKeepsTheLobbyOpen)
{
    constexpr char RankingSteps[] =
        R"([ { "tap": "LobbyMenuUI/Ranking" }, { "shown": "LeagueRankingMenuUI" },
             { "tap": "TaskBarUI/Back" }, { "shown": "LobbyMenuUI/Play" } ])";
    // Moves the server time far enough ahead for the cached ranking to be out of date.
    const auto advanceClock = []
    { YxServerTime::Get().Refresh(YxServerTime::Get().GetEndTime(100.0f)); };
    // Waits for the reply or the failure, but doesn't check which it was; the caller has to.
    const auto ask = [&]
    {
        ASSERT_TRUE(Play(R"([ { "tap": "LobbyMenuUI/Ranking" } ])"));
        RunUntil([] { return !SceneObject::Find("Spinner"); });
    };

    advanceClock();
    ask();
    ASSERT_TRUE(Play(R"([ { "shown": "LeagueRankingMenuUI" }, { "tap": "TaskBarUI/Back" } ])"));
    // With the server stopped, a new request would get no reply, so the menu can only open from
    // the cache.
    kill(Server().ProcessId(), SIGSTOP);
    ASSERT_TRUE(Play(RankingSteps)) << "the ranking must come from the cache";

    // The cache is too old again, so this tap sends a real request, and the spinner stays up.
    advanceClock();
    ASSERT_TRUE(Play(R"([ { "tap": "LobbyMenuUI/Ranking" }, { "shown": "Spinner" } ])"));
    const Handle web = YxGlobals::login->m_LoadData;
    Server().Kill();
    // The listeners are removed once the request is over, here because it failed.
    RunUntil([&] { return web->OnResponseLeagueRankingListListeners.IsEmpty(); });
    EXPECT_FALSE(SceneObject::Find("LeagueRankingMenuUI"));
    EXPECT_TRUE(Play(R"([ { "shown": "BasicPopupUI" }, { "gone": "Spinner" } ])"));
}

TEST_F(WholeGame, EachButtonOfSinglePlayStartsItsTrackAndMode)
{
    GoToLobby();
    // Only the first entry names std::tuple, because the type of the list is deduced from it. The
    // item buttons start ITEMTEAM, not ITEM.
    for (const auto& [button, track, mode] : {std::tuple{"City/Speed", "J_02", eGameMode::SPEED},
                                              {"City/Item", "J_02", eGameMode::ITEMTEAM},
                                              {"Desert/Speed", "J_04", eGameMode::SPEED},
                                              {"Desert/Item", "J_04", eGameMode::ITEMTEAM}})
    {
        ASSERT_TRUE(Play(R"([ { "tap": "SinglePlay" }, { "tap": "SinglePlayMode" }, { "tap": ")" +
                         std::string(button) + "\" } ]"));
        AwaitScene(SceneType::Ingame);
        EXPECT_EQ(m_World.ActiveScene().Name(), track);
        EXPECT_EQ(Room().CurrentGameMode(), mode) << button;
        // The taps of the next pass start in the lobby.
        Scenes().ChangeScene(SceneType::Lobby);
        AwaitScene(SceneType::Lobby);
    }
}

class LeagueRoom : public WholeGame
{
protected:
    // Set in the constructor, because SetUp only runs afterwards. The room time of 600 seconds is
    // far above the timeout of 40 for the steps.
    LeagueRoom() { m_Settings = {"match_seconds=0.2", "room_seconds=600"}; }

    // Plays steps in real time, because the server runs in real time, too.
    testing::AssertionResult PlaySteps(const std::string& steps)
    {
        return Play(R"({ "pace": "real", "timeout": 40, "steps": [)" + steps + "] }");
    }
};

TEST_F(LeagueRoom, RemovesAnAbsentPlayerWhoCanThenQueueAgain)
{
    // Used twice: to enter the first room, and to show that the player can queue again after the
    // removal.
    const std::string stepsIntoRoom =
        R"({ "tap": "LeaguePlay" }, { "shown": "GameRoomMenuUI/Models", "nth": 6 })";
    GoToLobby();
    ASSERT_TRUE(PlaySteps(R"({ "tap": "SinglePlay" }, { "tap": "SpeedMode" }, )" + stepsIntoRoom +
                          R"(, { "tap": "Change" }, { "shown": "Equip" })"));

    // No frame runs between the two calls; the second one passes 60 as the length of the absence.
    // The inventory is still open over the room at this point.
    m_World.NotifyApplicationPause(true);
    m_World.NotifyApplicationPause(false, 60);
    ASSERT_TRUE(PlaySteps(R"({ "shown": "BasicPopupUI", "textKey": "Msg_LeaveGameRoomPenalty" },
                             { "tap": "BasicPopupUI/Ok" }, { "gone": "GameRoomMenuUI" }, )" +
                          stepsIntoRoom));
    // The new room must not carry over the mark from the one that the player was removed from.
    EXPECT_FALSE(Room().IsLeaver());
}
