#include "game/scenes/LobbyScene.h"

#include "game/net/hub/YxNetworkInterface.h"
#include "game/net/login/YxLogin.h"
#include "game/player/YxDataManager.h"
#include "game/player/YxUserInfo.h"
#include "game/settings/YxServerTime.h"
#include "tests/game/scenes/WholeGame.h"

#include <csignal>

using namespace engine;
using namespace game;

namespace
{
using Calls = std::vector<std::string>;
using Status = YxRoomData::Status;

class NotedScreens : public LobbyScreens
{
    COMPONENT(NotedScreens, LobbyScreens)

public:
    void ShowLeagueMenu(eGameMode mode, LeagueClass promotedTo) override
    {
        calls.push_back("league " + EnumName(mode) + " " + EnumName(promotedTo));
    }
    void ShowGameModeSelectPopup() override { calls.push_back("modes"); }
    void ShowTimeAttackMenu() override { calls.push_back("time attack"); }
    void ShowNoticePage(const std::string&) override { calls.push_back("notices"); }
    bool CheckingTutorialEvent() override { return std::exchange(isTutorial, false); }
    void ShowTutorialReward(Callback<> onClosed) override
    {
        calls.push_back("reward");
        closeReward = onClosed;
    }

    Calls calls;
    bool isTutorial = false;
    Callback<> closeReward;
};
DESCRIBE(NotedScreens)

class LobbyReturn : public WholeGame
{
protected:
    void SetUp() override
    {
        WholeGame::SetUp();
        GoToLobby();
        m_Screens = SceneObject::Create("Noted").Add<NotedScreens>();
        m_World.KeepForEver(m_Screens->Object());
        m_World.SceneLoaded.Add(
            [this](Scene&) { m_World.FindComponent<LobbyScene>()->m_Screens = m_Screens.Get(); });
        YxDataManager::Get().ClearGameModeData();
    }

    static YxRoomData& MakeRoom(eGameMode mode, Status status, uint64_t number = 7)
    {
        YxGlobals::PlayerM->CreateGameRoom(mode).SetCurrentStatus(status);
        Room().SetServerRoomNumber(number);
        return Room();
    }
    Calls Return()
    {
        Scenes().ChangeScene(SceneType::Lobby);
        m_Seconds = RunUntil([] { return !Scenes().IsChangingScene(); });
        return std::exchange(m_Screens->calls, {});
    }
    bool Shows(const std::string& textKey)
    {
        return Play(R"([ { "shown": "BasicPopupUI", "timeout": 1, "textKey": ")" + textKey +
                    "\" } ]");
    }

    Handle<NotedScreens> m_Screens;
    double m_Seconds = 0;
};
}    // namespace

TEST_F(LobbyReturn, OpensWhatThePlayerCameFrom)
{
    const struct
    {
        eGameMode mode;
        uint64_t number;
        Calls calls;
        bool keepsRoom;
    } cases[] = {{eGameMode::SPEED, 7, {"league SPEED None"}, false},
                 {eGameMode::ITEMTEAM, 7, {"league ITEMTEAM None"}, false},
                 {eGameMode::SPEED, 0, {}, true},
                 {eGameMode::ITEM, 7, {}, true},
                 {eGameMode::TIMEATTACK, 0, {"time attack"}, true}};
    for (const auto& each : cases)
    {
        MakeRoom(each.mode, Status::GameStarted, each.number);
        EXPECT_EQ(Return(), each.calls);
        EXPECT_EQ(Room().IsValid(), each.keepsRoom);
        EXPECT_LT(m_Seconds, LobbyScene::SecondsToWait) << "the replies came";
    }

    YxNetwork::LeagueOpenTime hours;
    hours.type = 1;
    hours.is_open = true;
    hours.open_time = "10:00:00";
    hours.close_time = "11:00:00";
    YxDataManager::Get().AddGameModeOpenTimeData(hours);
    YxServerTime::Get().Refresh(ParseDateTime("2026-01-01 09:00:00"));
    MakeRoom(eGameMode::SPEED, Status::GameStarted);
    EXPECT_EQ(Return(), Calls{"modes"});
}

TEST_F(LobbyReturn, KnowsOfAPromotionThatItsOwnRequestErases)
{
    const auto promote = []
    {
        LeagueInfo& league = YxUserInfo::Get().League().GetUserLeagueInfo(eGameMode::SPEED);
        league.prevLeagueClass = LeagueClass::Silver;
        league.leagueClass = LeagueClass::Gold;
    };
    promote();
    MakeRoom(eGameMode::SPEED, Status::GameStarted);
    EXPECT_EQ(Return(), Calls{"league SPEED Gold"});

    promote();    // by an earlier race
    MakeRoom(eGameMode::SPEED, Status::GameStarted).SetLeaverStatus(true);
    EXPECT_EQ(Return(), Calls{"league SPEED None"});
    EXPECT_FALSE(Shows("Msg_LeaveGameRoomPenalty")) << "the race has told him";
}

TEST_F(LobbyReturn, TellsOfPenaltyAndNoticesUnlessTheConnectionIsLost)
{
    YxGlobals::login->UseYxSdk = true;
    m_Screens->isTutorial = true;
    EXPECT_EQ(Return(), Calls{"reward"});
    m_Screens->closeReward();
    EXPECT_EQ(Return(), Calls{"notices"}) << "at the reward's end, and not again";

    YxGlobals::isNoticePopupShown = false;
    MakeRoom(eGameMode::SPEED, Status::RoomJoinedNT).SetLeaverStatus(true);
    EXPECT_EQ(Return(), (Calls{"league SPEED None", "notices"}));
    EXPECT_TRUE(Shows("Msg_LeaveGameRoomPenalty"));

    YxGlobals::isNoticePopupShown = false;
    YxGlobals::net_interface->m_IsCheckOnce = true;
    MakeRoom(eGameMode::SPEED, Status::RoomJoinedNT).SetLeaverStatus(true);
    EXPECT_EQ(Return(), Calls{"league SPEED None"});
    EXPECT_TRUE(Shows("Msg_UnstableNetwork"));
    EXPECT_FALSE(Shows("Msg_LeaveGameRoomPenalty"));
}

TEST_F(LobbyReturn, OpensWithoutAServerThatIsSilent)
{
    m_FramePause = {};
    kill(Server().ProcessId(), SIGSTOP);
    YxGlobals::login->m_OfflineMode = true;
    Return();
    EXPECT_LT(m_Seconds, 1.5) << "nothing is asked";

    YxGlobals::login->m_OfflineMode = false;
    MakeRoom(eGameMode::TIMEATTACK, Status::GameStarted);
    EXPECT_EQ(Return(), Calls{"time attack"});
    EXPECT_LT(m_Seconds, LobbyScene::SecondsToWait + 1.5);

    // A system popup can be answered meanwhile, and nothing else.
    YxGlobals::PlayerM->RemoveGameRoom();
    Scenes().ChangeScene(SceneType::Lobby);
    m_World.RunSeconds(2);
    EXPECT_FALSE(YxInputMgr::Get()->IsInputEnabled());
    bool isAnswered = false;
    YxGlobals::login->Neighbours().ShowMessage("Msg_CommonError", [&] { isAnswered = true; });
    EXPECT_TRUE(Play(R"([ { "tap": "BasicPopupUI/Ok" }, { "gone": "BasicPopupUI" } ])"));
    EXPECT_TRUE(isAnswered && Scenes().IsChangingScene());
    Server().Kill();
    m_FramePause = std::chrono::milliseconds(10);
    EXPECT_LT(RunUntil([] { return !Scenes().IsChangingScene(); }), 5) << "a failure ends the wait";
}
