/*
 * Tests the two kinds of room before a race: the game room, which counts down from the start, and
 * the match room, which counts down once its players are ready. Most tests use the Rooms fixture
 * and send the server's packets themselves, so that they control order and delay. FillRoom() must
 * run before a room's menu is shown, since it creates the room and seats the players.
 * RealServerRoom replaces the packets with a running server, and its tests wait for what that
 * server does.
 */
#include "game/context/YxGM.h"
#include "game/context/YxGameGlobals.h"
#include "game/flow/YxSceneMgr.h"
#include "game/league/room/GameRoomMenuUI.h"
#include "game/league/room/MatchRoomMenuUI.h"
#include "game/league/room/RoomPlaces.h"
#include "game/showroom/YxGameRoomModelViewer.h"
#include "tests/game/league/LeagueScreens.h"
#include "tests/server/Guest.h"
#include "tests/server/ScriptedClient.h"

class Rooms : public LeagueScreens
{
protected:
    // Differs from car 1, which the player has equipped at the start of these tests.
    static constexpr int OtherCarIndex = 2;

    // Fills a room with `people` human players. The player is the host, in the first slot.
    void FillRoom(eGameMode mode, uint8_t people)
    {
        // The room object has to exist before the server's answer to its creation arrives. The
        // player's own car follows, and then the others enter from place 2 on.
        YxGlobals::PlayerM->CreateGameRoom(mode);
        SendToGame(Created(1));
        SendToGame(NewCar(1, 1, 1));
        for (uint8_t place = 2; place <= people; ++place)
            SendToGame(Entered(place));
        // Forgets the requests made while filling the room, so that tests see only their own.
        Sent();
    }
    void OpenGameRoom(eGameMode mode = eGameMode::SPEED)
    {
        FillRoom(mode, 6);
        Interface().ShowMenu<GameRoomMenuUI>();
        Wait(0.5);
    }
    // Begins at 2 because place 1 is the player's. Rooms with fewer people need a smaller last
    // place.
    void MakeOthersReady(uint8_t lastPlace = 6)
    {
        for (uint8_t place = 2; place <= lastPlace; ++place)
            SendToGame(Readied(place));
    }
    void BuyAnotherCar()
    {
        Web().ReqBuyItem(eSHOP_TYPE::CAR_SET, Offer(eSHOP_TYPE::CAR_SET, OtherCarIndex));
        Settle();
        // A failed ASSERT leaves only this helper, not the test that called it. The test would go
        // on without the car.
        ASSERT_TRUE(m_Inventory.IsOwnedItem(eRESOURCE_INDEX::CAR, OtherCarIndex));
    }
    int32_t EquippedCar() const { return m_Inventory.GetEquippedVehicleParts()[0]; }
};

TEST(RoomPlaces, TeamMatesGetAdjacentPlaces)
{
    std::vector<int> cardIndices;
    for (int slot = -1; slot <= 6; ++slot)
        cardIndices.push_back(GetGameRoomSlotIndex(slot, eGameMode::ITEMTEAM));
    // In team mode slots 0, 2 and 4 go to cards 0, 1 and 2, and slots 1, 3 and 5 to cards 3, 4 and
    // 5. Team mates thus sit side by side. Values outside 0 to 5, here -1 and 6, come back
    // unchanged.
    EXPECT_EQ(cardIndices, (std::vector{-1, 0, 3, 1, 4, 2, 5, 6}));
    EXPECT_EQ(GetGameRoomSlotIndex(1, eGameMode::SPEED), 1);
}

// --- the game room ---

TEST_F(Rooms, PlacesUpdateOnReadyHostAndCarChanges)
{
    OpenGameRoom(eGameMode::ITEMTEAM);
    EXPECT_EQ(TheRoom().CurrentStatus(), Status::InGameRoomMenu);
    EXPECT_TRUE(Reads("TrackName", "Bay City"));
    EXPECT_TRUE(IsShown("Place1/Own") && IsShown("Place1/Host") && IsShown("Place1/Red"));
    EXPECT_TRUE(IsShown("Place4/Blue") && !IsShown("Place4/Own") && IsShown("Place4/CarType"));

    // Packets count seats from 1, and the places are sorted by team. Seat 2 is slot 1 and appears
    // as Place4, seat 5 is slot 4 and appears as Place3, and seat 6 stays Place6.
    SendToGame(Readied(2));
    SendToGame(Left(5));
    SendToGame(NewHost(6));
    SendToGame(NewCar(3));    // the player in seat 3 (Place2) chooses car 21, which doesn't exist
    // Place3 has a ready mark although its player has just left, so an abandoned seat doesn't hold
    // up the start.
    EXPECT_TRUE(IsShown("Place4/ReadyMark") && IsShown("Place3/ReadyMark"));
    EXPECT_TRUE(Reads("Place3/Nickname", "Bo"));
    EXPECT_TRUE(IsShown("Place6/Host") && !IsShown("Place1/Host"));
    EXPECT_FALSE(IsShown("Place2/ReadyMark") || IsShown("Place2/CarType"));

    Interface().HandleBackButton();
    // The back button must not close the game room.
    EXPECT_FALSE(GameRoomMenuUI::Get()->IsClosing());
}

TEST_F(Rooms, EachPlaceHasAModelViewerForItsCarUntilTheRoomCloses)
{
    // The row of viewers isn't part of the menu, so the test creates it before the room opens.
    auto& row = *engine::Instantiate(engine::Template::FromText(
        R"({ "type": "YxGameRoomModelViewer", "modelViewerPrefab": "Lobby/ModelViewer" })", "row"));
    OpenGameRoom();
    const engine::Handle<YxModelViewer> viewer = YxGameRoomModelViewer::Get()->GetModelViewer(1);
    // This handle becomes empty when the model is destroyed. It therefore shows that the new car
    // replaced the old one and wasn't just added to it.
    const engine::Handle<engine::SceneObject> before = viewer->LoadedVehicle();
    ASSERT_TRUE(before && viewer->LoadedCharacter());
    // Seat 2 belongs to viewer 1, since viewers count from 0 and the speed mode keeps the order of
    // the seats.
    SendToGame(NewCar(2, 3, 4));
    Wait(0.1);
    EXPECT_TRUE(!before && viewer->LoadedVehicle());
    EXPECT_EQ(row.Children().size(), 6u);

    GameRoomMenuUI::Get()->DestroyUI();
    Wait(0.5);
    EXPECT_TRUE(row.Children().empty());
    EXPECT_TRUE(Lobby().OnNotifyUserReadyListeners.IsEmpty());
}

TEST_F(Rooms, ReadyCanBeCancelledUntilTheFiveSecondCountdown)
{
    OpenGameRoom();
    Tap("Ready");
    EXPECT_EQ(Sent(), Texts{Ready});
    // Both buttons are blocked until the server has answered, so a second press can't send a
    // contradictory request.
    EXPECT_FALSE(IsUsable("Ready") || IsUsable("Change"));
    SendToGame(Readied(1));
    EXPECT_TRUE(Reads("Ready", "Cancel"));
    Tap("Ready");
    SendToGame(Readied(1, false));
    EXPECT_TRUE(Reads("Ready", "Ready"));

    // Opens the inventory, which must close by itself when the last player gets ready and the
    // countdown drops to 5 s.
    Tap("Change");
    MakeOthersReady();
    SendToGame(Readied(1));
    EXPECT_TRUE(Reads("Seconds", "5 s"));
    Wait(0.5);
    EXPECT_FALSE(IsUsable("Ready") || IsUsable("Change") || IsShown("GameRoomInventoryPopupUI"));
}

TEST_F(Rooms, TheEndOfTheCountdownMakesThePlayerReady)
{
    OpenGameRoom();
    EXPECT_TRUE(Reads("Seconds", "10 s"));
    Wait(9);
    // Seconds are rounded up. Opening the room took half a second and this wait 9 s, so half a
    // second is left and shown as "1 s".
    EXPECT_TRUE(Reads("Seconds", "1 s"));
    EXPECT_EQ(Sent(), Texts{});
    // The request at the end of the countdown must go out even while this lock is set.
    SetLock(true);    // as if a change of cars were still waiting for its response
    Wait(1);
    EXPECT_EQ(Sent(), Texts{Ready});
    EXPECT_FALSE(IsUsable("Ready") || IsUsable("Change"));

    // The late answer says "not ready", but the countdown is over. The client has to send Ready
    // again, or the player would stay unready.
    SendToGame(Readied(1, false));    // a late response to an earlier cancellation
    EXPECT_EQ(Sent(), Texts{Ready});
}

TEST_F(Rooms, TimeInTheBackgroundIsSubtractedFromTheCountdownOnce)
{
    OpenGameRoom();
    EnterBackground();
    // Going to the background makes the player ready at once, so the others needn't wait.
    EXPECT_EQ(Sent(), Texts{Ready});
    SendToGame(Readied(1));
    Wait(2);
    // Frames went on for these 2 s, so the countdown has already run that long. From 10 s, half a
    // second for opening and 2 s are gone, and 7.5 s are shown as "8 s". Subtracting the absence
    // again would give "6 s".
    ReturnFromBackground(2);
    EXPECT_TRUE(Reads("Seconds", "8 s"));

    EnterBackground();
    // No frames ran this time, so the absence has to be subtracted on return. The display goes
    // from 8 s to 5 s.
    ReturnFromBackground(3.6f);
    EXPECT_TRUE(Reads("Seconds", "5 s"));
    Wait(0.5);
    EXPECT_TRUE(Reads("Seconds", "4 s"));

    EnterBackground();
    // Another 3 s off the 4 s would leave only the last second, which is too late to stay in the
    // race.
    ReturnFromBackground(3);
    EXPECT_EQ(Sent(), Texts{Leave});
    EXPECT_TRUE(TheRoom().IsLeaver());
}

TEST_F(Rooms, PlayerStillAbsentInTheLastSecondLeavesTheRoom)
{
    for (const bool areAllReady : {true, false})
    {
        OpenGameRoom();
        EnterBackground();
        EXPECT_EQ(Sent(), Texts{Ready});
        SendToGame(Readied(1));
        if (areAllReady)
            MakeOthersReady();
        // Both waits end about 1.1 s before the start. With everybody ready, 5 s minus 3.9 s
        // remain. Otherwise it is 10 s minus the half second for opening and 8.4 s. The 0.2 s that
        // follow cross into the last second, when the absent player leaves.
        Wait(areAllReady ? 3.9 : 8.4);
        EXPECT_EQ(Sent(), Texts{});
        Wait(0.2);
        EXPECT_TRUE(TheRoom().IsLeaver());
        ReturnFromBackground(20);
        // The return after the start must not send a second Leave.
        EXPECT_EQ(Sent(), Texts{Leave}) << "once";
        // Closes this room so that the next pass can open a new one.
        GameRoomMenuUI::Get()->DestroyUI();
        Wait(0.5);
    }
}

TEST_F(Rooms, AbsentPlayersLeaveBeforeTheStartDespiteLongFrames)
{
    OpenGameRoom();
    EnterBackground();
    SendToGame(Readied(1));
    MakeOthersReady(5);
    SendToGame(Left(6));    // all others are ready, so the race starts 5 s later
    // These frames are twelve times as long as the usual 1/60 s. They add up to less than the 5 s
    // of the countdown, so the player must have left before the start.
    for (float second = 0; second < 4.6f; second += 0.2f)
        m_World->RunFrame(0.2);
    EXPECT_TRUE(TheRoom().IsLeaver());
}

TEST_F(Rooms, AbsentPlayerLeavesInTimeEvenIfTheAppFreezesOnce)
{
    OpenGameRoom();
    EnterBackground();
    SendToGame(Readied(1));
    MakeOthersReady();
    Wait(1.5);
    // The long frame counts in full: 1.5 s, 1.6 s and 0.8 s make 3.9 s, which leaves 1.1 s. The
    // last 0.2 s bring the countdown below one second.
    m_World->RunFrame(1.6);
    Wait(0.8);
    EXPECT_FALSE(TheRoom().IsLeaver());
    Wait(0.2);
    EXPECT_TRUE(TheRoom().IsLeaver());
}

TEST_F(Rooms, AbsentPlayerMissesARaceThatStartsEarly)
{
    OpenGameRoom();
    // A player who is present hasn't missed anything, so the call returns false. In the background
    // the same call returns true and sends Leave.
    EXPECT_FALSE(GameRoomMenuUI::Get()->LeaveIfStartMissed());
    EnterBackground();
    EXPECT_EQ(Sent(), Texts{Ready});
    EXPECT_TRUE(GameRoomMenuUI::Get()->LeaveIfStartMissed());
    EXPECT_EQ(Sent(), Texts{Leave});
    EXPECT_TRUE(TheRoom().IsLeaver());
}

TEST_F(Rooms, AbsentPlayerWithoutHumanOpponentsLeavesOnlyOnAMissedStart)
{
    OpenGameRoom();
    // Five computer drivers and the player make six, so no human waits for an answer. Going to the
    // background then sends neither Ready nor Leave.
    TheRoom().SetBotPlayerCount(5);
    EnterBackground();
    EXPECT_EQ(Sent(), Texts{});

    // The start is put into the postbox while the app is away. On return the room finds that the
    // race began without the player, and leaves.
    Hub().tcpPostbox().PushData(ERoomCommandStartNotify);
    ReturnFromBackground(1);
    EXPECT_TRUE(GameRoomMenuUI::Get()->AlreadyStarted);
    EXPECT_EQ(Sent(), Texts{Leave});
}

TEST_F(Rooms, AKickedPlayerReturnsToTheLobby)
{
    OpenGameRoom();
    // The scene manager is disabled, so the test can look at the requested change of scene without
    // carrying it out.
    engine::SceneObject::Create("Scenes").Add<YxSceneMgr>().SetEnabled(false);
    SendToGame(YxNetwork::EPacket::PKT_GAME_LEAVE_GAME_AK);
    EXPECT_TRUE(YxSceneMgr::IsChangingScene() && TheRoom().IsLeaver());
    // The server has already removed the player, so the client must not send a Leave of its own.
    EXPECT_EQ(Sent(), Texts{});
}

TEST_F(Rooms, GoingToTheBackgroundInARaceSendsLeaveDespiteTheSendLock)
{
    FillRoom(eGameMode::SPEED, 6);
    // The room is loading but no race exists yet. In this phase the background doesn't make the
    // player leave.
    TheRoom().SetCurrentStatus(Status::LoadingGame);
    EnterBackground();
    ReturnFromBackground(1);
    EXPECT_EQ(Sent(), Texts{}) << "the race hadn't started yet";

    auto& race = engine::SceneObject::Create("Race").Add<YxGM>();
    race.SetGameMode(eGameMode::SPEED);
    // From here on the game finds a running race through its globals, in contrast to the first
    // half of the test.
    YxGameGlobals::m_ScriptGM = race;
    // Registers itself while it lives and withdraws at the end of the test, so that the globals
    // keep no pointer to a destroyed local object. The cast in the destructor gives the null
    // pointer the type that Use() needs.
    struct GameServer : RaceNetwork
    {
        GameServer() { YxGameGlobals::Use(this); }
        ~GameServer() override { YxGameGlobals::Use(static_cast<RaceNetwork*>(nullptr)); }
        bool IsInOnlineRace() const override { return true; }
    } gameServer;
    // The lock normally holds back requests. Leave has to pass it, as the app may get no later
    // chance to send it.
    SetLock(true);
    EnterBackground();
    EXPECT_EQ(Sent(), Texts{Leave});
    EXPECT_TRUE(TheRoom().IsLeaver());
}

// --- changing cars ---

TEST_F(Rooms, CarIsEquippedOnlyAfterTheServerConfirmsIt)
{
    BuyAnotherCar();
    OpenGameRoom();
    Tap("Change");
    // The car that the player already drives is selected at first, so there is nothing to equip.
    EXPECT_FALSE(IsUsable("Equip"));
    EXPECT_TRUE(
        Play(R"({ "tap": "Cards/Card", "nth": 2 }, { "shown": "SecondsLeft", "text": "8 s" })"));
    // This is another player's change. It must not touch the player's own inventory.
    SendToGame(NewCar(2));
    EXPECT_EQ(EquippedCar(), 1);

    Tap("Equip");
    const Packet sent = OnlyMessage();
    const VerifiedTable<Room::Change::Cars::Request> request(sent.Table());
    const auto set = YxDataManager::Get().GetCarSetDataWithBodyIndex(OtherCarIndex);
    EXPECT_EQ(request->Equip()->Car(), OtherCarIndex);
    // The spoiler comes from the new car's set, while the character stays the one that the player
    // had.
    EXPECT_EQ(request->Equip()->Spoiler(), set->SpoilerIndex());
    EXPECT_EQ(request->Equip()->Character(), 1);
    EXPECT_TRUE(IsLoading());

    // Only this confirmation equips the car. Until then the loading screen blocks further changes.
    SendToGame(NewCar(1, OtherCarIndex, 1));
    EXPECT_EQ(EquippedCar(), OtherCarIndex);
    EXPECT_FALSE(IsLoading() || IsUsable("Equip"));
    // The change applies only for the time in the room. Reverting brings car 1 back.
    m_Inventory.RevertEquipmentIndex();
    EXPECT_EQ(EquippedCar(), 1);
}

TEST_F(Rooms, CarChangeStillAppliesIfConfirmedLate)
{
    BuyAnotherCar();
    OpenGameRoom();
    Tap("Change");
    EXPECT_TRUE(Play(R"({ "tap": "Cards/Card", "nth": 2 }, { "tap": "Equip" })"));
    // Just past the 10 s that the client waits for an answer.
    Wait(10.5);
    EXPECT_EQ(PressOk(), Texts{"Msg_CommonError_NoAnswer"});
    EXPECT_FALSE(IsLoading());

    Tap("GameRoomInventoryPopupUI/Close");
    // The server did accept the change, so it has to count even though the popup was closed after
    // the timeout. Otherwise client and server would disagree about the car.
    SendToGame(NewCar(1, OtherCarIndex, 1));
    EXPECT_EQ(EquippedCar(), OtherCarIndex);
}

// --- the match room ---

TEST_F(Rooms, TheMatchRoomStartsWhenEvenTeamsAreReady)
{
    FillRoom(eGameMode::ITEMTEAM, 1);
    Interface().ShowMenu<MatchRoomMenuUI>();
    Wait(0.5);
    // A player who is alone can't get ready.
    EXPECT_FALSE(IsUsable("Ready"));
    SendToGame(Entered(2));
    SendToGame(Entered(3));
    // Cards are sorted by team here as well. Seat 2 appears as Card4 and seat 3 as Card2, which
    // leaves Card3 waiting.
    EXPECT_TRUE(IsShown("Card1/Own") && IsShown("Card4/Nickname") && IsShown("Card2/Nickname"));
    EXPECT_TRUE(IsShown("Card3/Waiting") && IsShown("Teams"));

    Tap("Ready");
    EXPECT_FALSE(IsUsable("Ready"));
    SendToGame(Readied(1));
    MakeOthersReady(3);
    EXPECT_TRUE(Reads("Ready", "Cancel"));
    // All three are ready, but the teams are two against one, so no countdown starts.
    EXPECT_FALSE(IsShown("Countdown"));

    SendToGame(Entered(4));
    SendToGame(Readied(4));
    // The fourth player evens the teams, and 5 s begin. After 4.8 s the remaining 0.2 s are shown
    // as "1". The host sends Start only when the rest has passed.
    Wait(4.8);
    EXPECT_TRUE(Reads("Countdown/Seconds", "1"));
    EXPECT_FALSE(Interface().UpdateInput());
    EXPECT_EQ(Sent(), Texts{Ready});
    Wait(0.4);
    EXPECT_EQ(Sent(), Texts{Start});
}

TEST_F(Rooms, MatchRoomClosesEvenIfTheServerDoesNotRespond)
{
    FillRoom(eGameMode::SPEED, 2);
    Interface().ShowMenu<MatchRoomMenuUI>();
    Wait(0.5);
    Interface().HandleBackButton();
    // Leave has been sent, and the menu still waits for the answer. The next 2 s take it past 10
    // s, when it closes without one.
    Wait(9);
    EXPECT_EQ(Sent(), Texts{Leave});
    EXPECT_TRUE(MatchRoomMenuUI::Get());
    Wait(2);
    EXPECT_FALSE(MatchRoomMenuUI::Get() || IsLoading());
}

TEST_F(Rooms, TheMatchRoomClosesWhenThePlayerIsKicked)
{
    FillRoom(eGameMode::SPEED, 2);
    Interface().ShowMenu<MatchRoomMenuUI>();
    Wait(0.5);
    SendToGame(YxNetwork::EPacket::PKT_GAME_LEAVE_GAME_AK);
    Wait(0.5);
    EXPECT_FALSE(MatchRoomMenuUI::Get() || TheRoom().IsValid());
    // A kicked player sends no Leave, as in the game room.
    EXPECT_EQ(Sent(), Texts{});
}

// Uses a running server in place of packets sent by the test. Answers come in their own time, so
// the tests wait for a condition and not for a fixed moment.
class RealServerRoom : public Rooms
{
protected:
    // Doesn't call the base version, whose sign-in is meant for the scripted server. The screens
    // still have to be made last, after the connection stands.
    void SetUp() override
    {
        // These long timeouts let only the host start a race.
        m_Settings.ready_seconds = m_Settings.room_seconds = 600;
        SignInAtWeb();
        m_Login->StartConnectServer();
        Await([] { return YxGlobals::is_logined; });
        Wait(3.1);
        Await([] { return Lobby().IsUdpConnected; });
        MakeScreens();
    }
    void OpenMatchRoom()
    {
        Lobby().RequestQuickJoin(eGameMode::SPEED);
        // The menu is shown only once the server has seated the player, so that it finds a local
        // player in the room.
        Await([] { return TheRoom().LocalPlayer() != nullptr; });
        Interface().ShowMenu<MatchRoomMenuUI>();
        Wait(0.5);
    }
};

TEST_F(RealServerRoom, CarChosenInTheMatchRoomIsEquippedUntilThePlayerLeaves)
{
    BuyAnotherCar();
    OpenMatchRoom();
    EXPECT_TRUE(Play(R"({ "shown": "Card1/Host" }, { "tap": "Cards/Card", "nth": 2 })"));
    // The room's copy changes when the server has confirmed the choice. No Equip button is needed
    // here, unlike in the game room.
    Await([] { return TheRoom().LocalPlayer()->m_ArrayVehicleParts[0] == OtherCarIndex; });
    EXPECT_EQ(EquippedCar(), OtherCarIndex) << "the car is also equipped, for its chips";

    Interface().HandleBackButton();
    Await([] { return !TheRoom().IsValid(); });
    Wait(0.5);
    EXPECT_FALSE(MatchRoomMenuUI::Get());
    // Leaving the room takes the chosen car off again.
    EXPECT_EQ(EquippedCar(), 1);
    EXPECT_EQ(PressOk(), Texts{});
}

TEST_F(RealServerRoom, TheHostOfTheMatchRoomStartsTheRaceOnceHisGuestIsReady)
{
    OpenMatchRoom();
    EXPECT_FALSE(IsUsable("Ready"));

    const ServerSettings& settings = m_Server->Settings();
    // Plays the second person without any screens. It signs in with a guest session from the web
    // server and then joins by the same kind of quick join as the host.
    server::ScriptedClient guest(settings);
    guest.SignInWithUdp(
        server::Guest(settings, server::SocketHandler(settings.web_port)).sessionId);
    guest.Send(server::ask::QuickJoin());
    Await([] { return IsShown("Card2/Nickname"); });

    Tap("Ready");
    Await([] { return IsShown("Card1/ReadyMark"); });
    // The host alone being ready isn't enough. The countdown begins only after the guest is ready
    // too.
    EXPECT_FALSE(IsShown("Countdown"));
    guest.Send(server::ask::Ready());
    Await([] { return IsShown("Card2/ReadyMark") && IsShown("Countdown"); });

    // Slightly longer than the 5 s of the countdown, after which the host asks for the start.
    Wait(5.1);
    Await([this] { return !m_Rooms->scenes.empty(); });
    EXPECT_EQ(m_Rooms->scenes, Texts{TheRoom().TrackData()->SceneName()});
    // The guest has to receive the start as well, not only the host.
    guest.Await(ERoomCommandStartNotify);
}
