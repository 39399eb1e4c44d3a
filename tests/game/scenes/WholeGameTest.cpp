/*
 * These tests run the complete game in one world and lead it between the title, the lobby and a
 * race, by played script steps as well as direct calls. Most begin with GoToLobby, after which the
 * player is signed in, and go on with StartRace, or with ChooseRace where the loading phase itself
 * matters. They read the outcome from globals that the whole game shares, such as YxGlobals and
 * YxGameGlobals, and from the scenes and nodes that exist. The order of steps matters: a scene
 * must have been awaited before its nodes and globals are used.
 */
#include "tests/game/scenes/WholeGame.h"

#include "engine/video/VideoPlayer.h"
#include "engine/widget/picture/TextureWidget.h"
#include "game/context/YxGameGlobals.h"
#include "game/data/YxCSVDataPool.h"
#include "game/hud/YxIngameUI.h"
#include "game/net/hub/YxNetworkInterface.h"
#include "game/net/lobby/YxNetworkLobby.h"
#include "game/net/login/YxLogin.h"
#include "game/net/web/YxNetworkLoadData.h"
#include "game/player/YxShareData.h"
#include "game/race/YxGameMaster.h"
#include "game/settings/YxServerTime.h"
#include "game/track/YxTrackSystem.h"
#include "game/ui/YxUIMgr.h"
#include "game/vehicle/YxVehicleBase.h"

#include <malloc.h>

using namespace engine;
using namespace game;
using enum SceneType;

TEST_F(WholeGame, LeadsFromTitleToRaceAndBackWithoutLogMessages)
{
    // Capturing starts before the first scene change, so the check further down covers the title,
    // the lobby, the race and the way back.
    const LogCapture log;
    GoToLobby();
    EXPECT_TRUE(YxGlobals::is_logined);
    EXPECT_TRUE(Node("Deck/Car").FindBelow("CockpitRoot") && Node("Deck/Driver").FindBelow("Head"));

    StartRace();
    ASSERT_TRUE(Play(R"([ { "key": "Escape" }, { "key": "Return" }, { "wait": 15 } ])"));
    EXPECT_FALSE(m_World.WantsToQuit() || Scenes().IsChangingScene());
    // The handle tests false once its object is gone. That shows, back in the lobby, that the
    // race's master was destroyed with its scene.
    const Handle<YxGM> master = YxGameGlobals::m_ScriptGM;
    // Giving the local vehicle the full number of laps replaces driving them. The race then runs
    // on to its result by itself.
    YxGameGlobals::m_ScriptTrackM->SetLapCount(*YxGameGlobals::GetVehicleLOCAL_OBJECT(),
                                               master->m_TotalLaps);
    m_FramePause = {};
    RunUntil([&] { return master->IsGameState(GameState::RECORD_TIME); });
    ASSERT_TRUE(Play(R"([ { "tap": "GameResultPopupUI/Next", "timeout": 30 } ])"));
    AwaitScene(Lobby);
    EXPECT_FALSE(master);
    // The first Escape opens the question whether to quit and the second dismisses it, so the
    // world must not want to quit afterwards.
    EXPECT_TRUE(
        Play(R"([ { "key": "Escape" }, { "shown": "BasicPopupUI", "textKey": "Msg_GameQuit" },
                          { "key": "Escape" }, { "gone": "BasicPopupUI" }, { "shown": "Play" } ])"));
    EXPECT_FALSE(m_World.WantsToQuit());
    EXPECT_EQ(log.Text(), "");

    // Here the question is confirmed. The log was compared before this step, so messages written
    // while quitting would not count.
    ASSERT_TRUE(Play(R"([ { "key": "Escape" }, { "tap": "BasicPopupUI/Ok" } ])"));
    m_World.RunSeconds(0.5);
    EXPECT_TRUE(m_World.WantsToQuit());
}

TEST_F(WholeGame, RoundsAndRestartsLeaveNothingBehind)
{
    // Under Linux, /proc/self/task has an entry for each thread and /proc/self/fd one for each
    // open descriptor. The iterator holds a descriptor of its own while it counts, which raises
    // both measurements alike.
    const auto entriesOf = [](const char* folder)
    { return size_t(std::distance(std::filesystem::directory_iterator(folder), {})); };
    const auto threads = [&] { return entriesOf("/proc/self/task"); };
    // Waits for the UDP connection and one more second first, so that both measurements are taken
    // in the same settled state of the lobby. A count taken during a scene change would include
    // objects and routines that are about to go.
    const auto countResources = [&]
    {
        RunUntil([] { return YxGlobals::is_UdpConnected; });
        m_World.RunSeconds(1);
        size_t objects = 0;
        for (const Scene* const scene : m_World.Scenes())
            for (SceneObject* const root : scene->Roots())
                objects += root->Subtree().size();
        return std::map<std::string, size_t>{
            {"scenes", m_World.Scenes().size()},
            {"objects", objects},
            {"routines", m_World.Routines().Count()},
            {"files and sockets", entriesOf("/proc/self/fd")},
            {"listeners", YxSceneMgr::ScenePreUnloadListeners.Count() +
                              YxSceneMgr::SceneLoadedListeners.Count() +
                              YxSceneMgr::ScenePreloadListeners.Count() +
                              m_World.SceneLoaded.Count() +
                              YxSceneMgr::ChangeSceneCompleteListeners.Count() +
                              YxUIMgr::Get()->MenuChangeListeners.Count() +
                              YxLocalization::Get().OnLanguageChange.Count() +
                              YxGlobals::netLobby->OnLeaveRoomCompleteListeners.Count() +
                              YxGlobals::net_interface->OnRelayedStateListeners.Count() +
                              YxGlobals::login->m_LoadData->OnResponseLeagueInfoListeners.Count()}};
    };
    // Plays one race and returns to the lobby. A restart signs the player out, so this variant has
    // to go through the title again before a race can start.
    const auto round = [&](bool restarts)
    {
        if (restarts)
        {
            Application().Restart();
            EXPECT_FALSE(YxGlobals::is_logined);
            GoToLobby();
        }
        StartRace();
        YxIngameUI::Get()->OnClickLobby();
        AwaitScene(Lobby);
    };
    GoToLobby();
    // One round of each kind runs before the baseline is taken. What is created on first use and
    // then kept is thus already included and isn't mistaken for a leak.
    round(true);
    round(false);
    const auto before = countResources();
    const size_t threadCountBefore = threads();
    // This is the number of bytes currently allocated through malloc. It is read after the map
    // above is filled, so that the map's own memory is part of the baseline.
    const size_t bytes = mallinfo2().uordblks;
    // The third and the sixth round restart the game, so the eight rounds cover races after a
    // restart as well as races in direct succession.
    for (int i = 0; i < 8; ++i)
        round(i == 2 || i == 5);
    const auto after = countResources();
    // Fewer than before is fine, only growth fails. Both maps come from the same lambda and so
    // have the same keys, which at() relies on.
    for (const auto& [what, count] : before)
        EXPECT_LE(after.at(what), count) << what;
    // Some threads take a moment to end.
    RunUntil([&] { return threads() <= threadCountBefore; });
    // Memory use varies a little, hence the allowance. Spread over eight rounds it amounts to
    // 50,000 bytes each, so a larger steady leak fails the test.
    EXPECT_LT(mallinfo2().uordblks, bytes + 400'000);
}

TEST_F(WholeGame, LoadingScreenShowsTheTracksImage)
{
    GoToLobby();
    // The race is only chosen here, because the loading screen has to be examined before the race
    // scene is reached.
    ChooseRace();
    AwaitNode("LoadingUI/Picture");
    const auto texture = Node("LoadingUI/Picture").Get<TextureWidget>()->GetTexture();
    ASSERT_TRUE(texture);
    EXPECT_NE(texture->Name().find("J_02_Bg_Loading"), std::string::npos) << texture->Name();
    AwaitScene(Ingame);
}

TEST_F(WholeGame, RestartWaitsForTheSceneChangeToEnd)
{
    GoToLobby();
    ChooseRace();
    // This moment lies within the scene change. The assertion below makes sure of it, since the
    // test would prove nothing if the change had already ended.
    m_World.RunSeconds(0.7);
    ASSERT_TRUE(Scenes().IsChangingScene());
    Application().Restart();
    AwaitScene(Title);
    // Neither the scene being left nor the one being loaded may survive beside the title.
    EXPECT_FALSE(m_World.FindScene("Lobby") || m_World.FindScene("J_02"));
    GoToLobby();
    EXPECT_TRUE(YxGlobals::is_logined);
}

TEST_F(WholeGame, LogoutLeadsToTheTitleEvenIfARaceStartsMeanwhile)
{
    GoToLobby();
    ASSERT_TRUE(Play(R"([ { "tap": "TaskBarUI/Options" }, { "tap": "IngameOptionPopupUI/Logout" },
                          { "shown": "BasicToastPopupUI" } ])"));
    // The logout is already under way when the race is requested. Arriving at the title signed out
    // shows that the later request doesn't replace it.
    Scenes().SetIngameSceneName("J_02");
    Scenes().ChangeScene(Ingame);
    AwaitScene(Title);
    EXPECT_FALSE(YxGlobals::is_logined);
}

TEST_F(WholeGame, ADelayedRestartAsksThePlayerToSignInAgain)
{
    GoToLobby();
    Application().Start("WaitTiming");
    // The two waits enclose the delay: the player is still signed in after 0.9 seconds and no
    // longer after 1.1 seconds.
    m_World.RunSeconds(0.9);
    EXPECT_TRUE(YxGlobals::is_logined);
    m_World.RunSeconds(0.2);
    EXPECT_FALSE(YxGlobals::is_logined);
    GoToLobby();
    EXPECT_TRUE(YxGlobals::is_logined);
}

TEST_F(WholeGame, TitleVideoReplaysAfterARestartAndTimesOutIfItHangs)
{
    GoToLobby();
    Application().Restart();
    AwaitScene(Title);
    VideoPlayer& film = *m_World.FindComponent<VideoPlayer>();
    // The title scene's time limit for the film includes loading it, which takes longer on a busy
    // machine.
    const double opening = RunUntil([&] { return film.IsPlaying(); });
    // A paused film never reaches its end, so only the time limit can bring up the title
    // animation.
    film.Pause();
    const double hangingSeconds =
        RunUntil([] { return SceneObject::Find("TitleAnimation") != nullptr; });
    // The time limit is eight seconds, half a second of which has already passed during the fade.
    EXPECT_NEAR(opening + hangingSeconds, 7.5, 0.3);
    GoToLobby();
}

TEST_F(WholeGame, OfflineModeSkipsTheTitleTapAndSignIn)
{
    // No step taps the title in this test, so reaching the lobby at all shows that the tap isn't
    // needed.
    YxGlobals::login->m_OfflineMode = true;
    AwaitScene(Lobby);
    EXPECT_FALSE(YxGlobals::is_logined);
    EXPECT_TRUE(Node("Turntable").FindBelow("CockpitRoot"));
    StartRace();
    EXPECT_TRUE(YxGameGlobals::GetVehicleLOCAL());
}

TEST_F(WholeGame, TheTitleBeginsAnewWhenTheGameServerCantBeReached)
{
    AwaitNode("TouchScreen");
    // Nothing is expected to listen on this port, so the connection fails. It must be changed
    // before the tap, which leads to the attempt to connect. The test doesn't put the port back,
    // yet the second attempt has to succeed.
    YxShareData::CurrentWorkingServer->binding_port = 1;
    TapAtTitle();
    AwaitNode("BasicPopupUI");
    ASSERT_TRUE(
        Play(R"([ { "shown": "BasicPopupUI", "textKey": "Msg_ServerConnectError_GameServer" },
                          { "tap": "BasicPopupUI/Ok" } ])"));
    GoToLobby();
    EXPECT_TRUE(YxGlobals::is_logined);
}

TEST_F(WholeGame, PausingTheAppInAnOnlineRaceCountsAsLeavingUntilTheGoal)
{
    using enum YxRoomData::Status;
    using enum eGameMode;
    GoToLobby();
    StartRace();
    const Handle<YxGameMaster> master = m_World.FindComponent<YxGameMaster>();
    // The first two rows count as leaving. Each of the others differs in one respect from a
    // started, online SPEED race that is in progress: the goal is reached, the room's status is
    // another one, the mode is TIMEATTACK, it is a tutorial, or the player is offline.
    const struct
    {
        eGameMode mode;
        YxRoomData::Status status;
        GameState state;
        bool isTutorial, isOnline, countsAsLeaver;
    } cases[] = {{SPEED, LoadingGame, GameState::CAMERA_TIME, false, true, true},
                 {ITEMTEAM, GameStarted, GameState::ON_GAME, false, true, true},
                 {SPEED, GameStarted, GameState::GOAL_IN, false, true, false},
                 {SPEED, RoomJoinedNT, GameState::ON_GAME, false, true, false},
                 {TIMEATTACK, GameStarted, GameState::ON_GAME, false, true, false},
                 {SPEED, GameStarted, GameState::ON_GAME, true, true, false},
                 {SPEED, GameStarted, GameState::ON_GAME, false, false, false}};
    for (const auto& each : cases)
    {
        YxGlobals::PlayerM->CreateGameRoom(each.mode).SetCurrentStatus(each.status);
        YxGlobals::is_Ingame = each.isOnline;
        master->SetGameMode(each.mode);
        master->SetNextState(each.state);
        master->m_IsTutorial = each.isTutorial;
        master->m_IsGameFinish = false;
        // The previous case ended with the app paused. Resuming it after zero seconds lets every
        // case start from a running app without moving the clock.
        m_World.NotifyApplicationPause(false, 0);
        EXPECT_FALSE(Room().IsLeaver());
        m_World.NotifyApplicationPause(true);
        // The pointer difference is the row's index, which tells the failing case apart in the
        // message.
        EXPECT_EQ(Room().IsLeaver(), each.countsAsLeaver) << &each - cases;
        EXPECT_EQ(master->m_IsGameFinish, each.countsAsLeaver);
    }

    // The app is still paused from the last case, so this resume reports ten minutes in the
    // background. The tolerance covers the real time that the calls take.
    const DateTime before = YxServerTime::Get().Current();
    m_World.NotifyApplicationPause(false, 600);
    EXPECT_NEAR(std::chrono::duration<double>(YxServerTime::Get().Current() - before).count(), 600,
                5);
}

TEST_F(WholeGame, ExitsAfterASecondAndIgnoresTheBackKeyMeanwhile)
{
    GoToLobby();
    Application().ExitAfterWait();
    ASSERT_TRUE(Play(
        R"([ { "key": "Escape" }, { "wait": 0.5 }, { "gone": "BasicPopupUI", "timeout": 0.1 } ])"));
    EXPECT_FALSE(m_World.WantsToQuit());
    // Together with the half second waited in the script this passes the one second after which
    // the game exits.
    m_World.RunSeconds(0.6);
    EXPECT_TRUE(m_World.WantsToQuit());

    const LogCapture log;
    YxApplicationMgr::WriteDeviceInfo();
    // The capture begins right before the call, so only the device report is counted. Adding a
    // line to the report changes this number.
    EXPECT_EQ(log.Lines(), 49);
}
