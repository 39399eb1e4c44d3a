/*
 * Takes the lobby from the matchmaking queue into a room and on to the start of a race, with the
 * test sending what a server would answer. Queue starts a search and records the lobby's events;
 * JoinAsLast goes on from there to a seat in somebody else's room. The tests then compare the
 * game's requests, those events and a short text that shows who sits where. Several depend on the
 * game's clock, because empty seats are filled and servers are changed after a delay. Two tests
 * near the end cover play without a match, one of them at the real server.
 */
#include "game/net/lobby/YxNetRoomUser.h"
#include "game/player/YxDataManager.h"
#include "game/wire/schema/TimeAttack.h"
#include "tests/game/net/RoomServerTest.h"
#include "tests/game/wire/Mutations.h"

class NetworkLobbyTest : public RoomServerTest
{
protected:
    // Leaves the game searching, with the start request answered and the send lock therefore
    // clear. The request is kept in m_Request, and nothing else may have been sent in the
    // meantime. The analytics events aren't taken, so a test sees them from the sign-in's end on.
    void Queue(eGameMode mode = eGameMode::ITEMTEAM)
    {
        SignInWithUdp();
        // Fits listeners with any number of numeric values. It appends each value to the name, so
        // one value of 0 gives "ready 0", and no values give just the name.
        const auto note = [this](auto& list, std::string name)
        {
            list.Add([this, name](const auto&... values)
                     { m_Events.push_back((name + ... + (" " + std::to_string(values)))); });
        };
        note(Lobby().OnReceiveMatchmakingErrorListeners, "error");
        note(Lobby().OnResponseCreateOrJoinGameRoomListeners, "entered");
        note(Lobby().OnResponseCancelMatchmakingListeners, "cancelled");
        note(Lobby().OnNotifyLeaveGameRoomListeners, "left");
        note(Lobby().OnNotifyUserReadyListeners, "ready");
        note(Lobby().OnNotifyEquipItemInRoomListeners, "car");
        note(Lobby().OnNotifyRoomHostChangeListeners, "host");
        // Registered with this room and not with the lobby, so a test that creates another room no
        // longer hears about a full one.
        note(YxGlobals::PlayerM->CreateGameRoom(mode).OnGameRoomFullListener, "full");
        Lobby().RequestStartMatchmaking(mode);
        SendToGame(PKT_GAME_MATCHING_START_AK);
        m_Request = OnlyMessage();
    }
    // Joins as the last of `people` players, in a match with `bots` computer drivers.
    void JoinAsLast(uint8_t people, uint8_t bots)
    {
        Queue();
        // The order matters: the match tells the game which number to look for, the list shows the
        // room with that number, and the answer gives it a seat there.
        SendToGame(Matched(false, bots));
        SendToGame(List(MatchNumber));
        SendToGame(Joined(1, people));
        ReceivedMessages();
    }
    Texts Events() { return std::exchange(m_Events, {}); }

    // Returns a character for each slot of the room, then the number of seats for computer drivers.
    // "L" is this player, "R" a remote player, "C" a computer driver, and "-" an empty slot.
    std::string Seats()
    {
        // Computer drivers take a while to arrive. Settling also advances the game's clock, which
        // counts towards the delays that some tests measure.
        Settle();
        std::string seats;
        // An empty slot has to be ruled out before the player in it is asked anything.
        for (const auto& player : TheRoom())
            seats += !player ? '-' : player->IsLocal() ? 'L' : player->IsAI() ? 'C' : 'R';
        return seats + " " + std::to_string(TheRoom().BotPlayerCount());
    }

    Packet m_Request;

private:
    Texts m_Events;
};

// --- from the queue into a room ---

TEST_F(NetworkLobbyTest, TheHostOfAMatchCreatesItsRoom)
{
    Queue();
    const VerifiedTable<RoomParameters::MatchingStart::Request> matchRequest(m_Request.Table());
    EXPECT_TRUE(matchRequest->RoomAttribute()->IsTeam() &&
                !matchRequest->RoomAttribute()->IsSpeed());
    // Read before the match, since the room request must carry what the player has equipped now.
    const auto parts = m_Inventory.GetEquippedVehicleParts();
    const int32_t driver = m_Inventory.GetEquippedCharacterItem()->ItemDataIndex();

    SendToGame(Matched(true, 5));
    // The list begins with the events of the search itself, because Queue leaves them in place.
    EXPECT_EQ(Analytics(),
              (Texts{"E_LEAGUE_ITEM_PLAY", "E_LEAGUE_ITEM_VEHICLE " + std::to_string(parts[0]),
                     "E_LEAGUE_ITEM_CHARACTER " + std::to_string(driver), "E_MATCHING_REQUEST",
                     "E_MATCHING_SUCCESS_ITEM", "E_LEAGUE_PLAY_WITH_BOT", "E_GAME_CREATE_GAME"}));
    const VerifiedTable<RoomParameters::Create::Request> request(OnlyMessage().Table());
    const auto& equip = *request->Equip();
    EXPECT_EQ((std::vector<int>{equip.Car(), equip.Spoiler(), equip.Tire(), equip.Character()}),
              (std::vector{parts[0], parts[1], parts[2], driver}));
    EXPECT_FALSE(request->RoomAttribute()->IsTeam()) << "a single player has no team";
    EXPECT_EQ(request->MatchingAttribute()->MatchingGroup(), 3);
    EXPECT_EQ(request->MatchingAttribute()->MatchingNumber(), MatchNumber);

    SendToGame(Created(1));
    // One player and five computer drivers fill the six seats, so the room counts as full straight
    // away.
    EXPECT_EQ(Seats(), "LCCCCC 5");
    EXPECT_EQ(Events(), Texts{"full"});
    EXPECT_TRUE(TheRoom().IsHost() && YxGlobals::PlayerM->IsHost);
    // Placeholder
    EXPECT_EQ(TheRoom().ServerRoomNumber(), 5000u);
    // Other players can see the nickname, so it must not contain the user ID.
    EXPECT_EQ(TheRoom().LocalPlayer()->m_Nickname.find(m_Login->m_Credentials.m_userID),
              std::string::npos);
}

TEST_F(NetworkLobbyTest, OtherPlayersJoinTheHostsRoomFromTheRoomList)
{
    Queue();
    SendToGame(Matched(false, 4));
    // A list without the match's room is answered with a request for another list, up to a limit
    // that three lists don't reach.
    for (int lists = 0; lists < 3; ++lists)
        SendToGame(List(MatchNumber + 1));
    EXPECT_EQ(ReceivedNames(), Texts(3, "10"));
    SendToGame(List(MatchNumber));
    const VerifiedTable<RoomParameters::Join::Request> request(ReceivedMessages().at(0).Table());
    EXPECT_EQ((std::vector{request->No(), request->SyncNumber(), request->MatchingNumber()}),
              (std::vector<uint16_t>{11, 12, MatchNumber}));

    SendToGame(Joined(1));
    // Once in the room, the game still answers a list but must not ask to join again, even though
    // the room is on it.
    SendToGame(List(MatchNumber));
    EXPECT_EQ(ReceivedNames(), Texts{"10"});
    EXPECT_EQ(Seats(), "RLCCCC 4");
    const YxRoomPlayer& host = *TheRoom().GetRoomPlayerBySlot(0);
    EXPECT_TRUE(host.m_IsHost && host.m_Team == DqTeamColor::RED);
    EXPECT_EQ(TheRoom().LocalPlayer()->m_Team, DqTeamColor::BLUE);
    EXPECT_EQ(host.m_ArrayVehicleParts, (std::vector{5, 6, 7, 0, 0}));
    EXPECT_EQ(engine::Format("{0} {1} {2}:{3}", host.m_Nickname, host.m_CharacterTopID,
                             host.UdpIP(), host.UdpPort()),
              "Ann 8 192.0.2.8:7001");
}

TEST_F(NetworkLobbyTest, FailedMatchmakingIsReportedAsAnError)
{
    // Gives every case a room of its own, because some failures make the room invalid. It then
    // checks both the events and whether that room has survived.
    const auto expect = [&](const std::vector<Packet>& messages, Texts events, bool hasRoom)
    {
        YxGlobals::PlayerM->CreateGameRoom(eGameMode::SPEED);
        for (const Packet& message : messages)
            SendToGame(message);
        EXPECT_EQ(Events(), events);
        EXPECT_EQ(TheRoom().IsValid(), hasRoom);
    };
    Queue();
    // The search gives up at the fifth list without the room; the test before shows that three are
    // still tolerated.
    expect({Matched(false, 4), List(1), List(1), List(1), List(1), List(1)}, {"error"}, true);
    expect({Matched(true, 4, "unheard of")}, {"error"}, true);
    // A refused room ends the player's stay whether he was creating or joining it, but only the
    // failed creation is also announced as an entry.
    expect({Created(7)}, {"entered 0", "error"}, false);
    expect({Joined(7)}, {"error"}, false);
    // Unexpected results change nothing, and neither does a successful answer with seven players,
    // which is more than the six seats can hold.
    expect({Created(8), Created(-1), Joined(8), Joined(1, 7)}, {}, true);

    for (const int result : {3, 6})
    {
        // The failure is known at once, but the error is announced only when the player closes the
        // popup. That is why no event is expected here and one is expected after PressOk.
        expect({Matched(true, 4, "first", result)}, {}, true);
        EXPECT_EQ(TheRoom().CurrentStatus(), Status::MatchmakingFailed);
        EXPECT_EQ(Analytics().back(), "E_MATCHING_FAILED_SPEED");
        EXPECT_EQ(PressOk(), Texts{"lobby: Msg_MatchmakingFailed_Default"});
        EXPECT_EQ(Events(), Texts{"error"});
    }
    // A wrong version cancels the search immediately, so closing the popup must not announce
    // anything more.
    expect({Matched(true, 4, "first", 2)}, {"cancelled"}, true);
    EXPECT_EQ(PressOk(), Texts{"lobby: Msg_MatchmakingFailed_WrongVersion"});
    EXPECT_EQ(Events(), Texts{}) << "the search is over";

    ReceivedMessages();
    // With this result the game opens a room of its own instead. That room belongs to no match, so
    // its group, number and count of computer drivers are all 0.
    expect({Joined(6)}, {}, true);
    const VerifiedTable<RoomParameters::Create::Request> instead(OnlyMessage().Table());
    const auto& attribute = *instead->MatchingAttribute();
    EXPECT_EQ(attribute.MatchingGroup() + attribute.MatchingNumber() + attribute.BotCount(), 0);
}

TEST_F(NetworkLobbyTest, CancelledMatchmakingJoinsNoRoom)
{
    Queue();
    SendToGame(Matched(false, 4));
    // From here on the answers for the match come too late. The list would otherwise lead to a
    // request to join, number 17, and the second match to a new room, number 15.
    Lobby().RequestCancelMatchmaking();
    Lobby().RequestLeaveGameRoom();    // is sent even while a response is pending
    SendToGame(List(MatchNumber));
    SendToGame(Matched(true, 0));
    // The event comes with the server's answer and not with the player's request.
    SendToGame(PKT_GAME_MATCHING_CANCEL_AK);
    EXPECT_EQ(ReceivedNames(), (Texts{"62", "20", "10"}));
    EXPECT_EQ(Events(), Texts{"cancelled"});
}

// --- empty seats ---

TEST_F(NetworkLobbyTest, ComputerDriversTakeTheSeatsOfThoseWhoNeverCome)
{
    // Four people and one computer driver make five, so one person is missing. Until about seven
    // seconds have passed even the promised driver isn't seated; then both seats are filled and
    // the count rises from 1 to 2. A room with six people has nothing to fill.
    for (const auto& [people, bots, before, after] : {std::tuple(4, 1, "RRRL-- 1", "RRRLCC 2"),
                                                      {5, 0, "RRRRL- 0", "RRRRLC 1"},
                                                      {6, 0, "RRRRRL 0", "RRRRRL 0"}})
    {
        JoinAsLast(people, bots);
        Wait(6.8);
        EXPECT_EQ(Seats(), before);
        Wait(0.5);
        EXPECT_EQ(Seats(), after);
    }
}

TEST_F(NetworkLobbyTest, LeaversCountAsComputerDriversOnceTheRoomIsFull)
{
    JoinAsLast(2, 3);
    SendToGame(Left(1));
    // The seat shows a computer driver at once, but the count stays at 3 while the room is still
    // incomplete.
    EXPECT_EQ(Seats(), "CL---- 3");
    // The third player completes the room: three taken seats and three promised drivers make six.
    // The driver for the player who left is now counted too, giving 4.
    SendToGame(Entered(3));
    Wait(1.1);
    EXPECT_EQ(Seats(), "CLRCCC 4");
    // In a full room, a player who leaves is replaced and counted immediately. Players are
    // numbered from 1 and slots from 0, so player 3 is reported as "left 2".
    SendToGame(Left(3));
    EXPECT_EQ(Seats(), "CLCCCC 5");
    EXPECT_EQ(Events(), (Texts{"left 0", "full", "left 2"}));
    EXPECT_EQ(PressOk(), Texts{});
}

TEST_F(NetworkLobbyTest, PlayersWhoJoinWhileComputerDriversLoadKeepTheirSeats)
{
    for (const auto& [people, seats] : {std::pair(4, "RRRLRC 1"), {5, "RRRRLR 0"}})
    {
        // People and computer drivers add up to six, so the drivers start to load at once.
        JoinAsLast(people, 6 - people);
        // Handled directly, because SendToGame would run frames and let the drivers arrive first.
        // The new player takes the next seat and the room needs one driver fewer.
        Hub().ProcessTCP(Entered(people + 1));    // before the computer drivers have arrived
        EXPECT_EQ(Seats(), seats);
        EXPECT_EQ(PressOk(), Texts{});
    }
}

TEST_F(NetworkLobbyTest, ComputerDriversAreNotAddedAfterTheRoomWasLeft)
{
    // Two people and one driver leave three seats open, so the delay before they are filled is
    // running when the room is replaced. The wait of eight seconds outlasts it, and the drivers
    // must not turn up in the new room.
    JoinAsLast(2, 1);
    YxGlobals::PlayerM->CreateGameRoom(eGameMode::SPEED);
    Wait(8);
    EXPECT_EQ(Seats(), "------ 0");
}

// --- in the room ---

TEST_F(NetworkLobbyTest, ServerNoticesUpdateTheRoomUntilTheRaceStarts)
{
    JoinAsLast(2, 4);
    Settle();
    // Discards the event for the full room, which isn't the subject here.
    Events();
    // The room has no ninth player, so only the first car change is announced. Of the five ready
    // notices four are. The last one says that the second player, now the host, isn't ready, and
    // yet the count stays at six: four computer drivers and two people.
    for (const Packet& notice : {NewCar(1), NewCar(9), NewHost(2), Readied(1), Readied(1, false),
                                 Readied(1), Readied(2), Readied(2, false)})
        SendToGame(notice);
    EXPECT_EQ(Events(), (Texts{"car", "host", "ready 0", "ready 0", "ready 0", "ready 1"}));
    const YxRoomPlayer& other = *TheRoom().GetRoomPlayerBySlot(0);
    EXPECT_EQ(other.m_ArrayVehicleParts, (std::vector{21, 22, 23, 0, 0}));
    EXPECT_EQ(other.m_CharacterTopID, 24);
    EXPECT_TRUE(!other.m_IsHost && TheRoom().LocalPlayer()->m_IsHost && YxGlobals::PlayerM->IsHost);
    EXPECT_EQ(TheRoom().ReadyCount(), 6);

    // Two things hold back the start, a player who is leaving and a race that has already begun.
    // Each is tried alone before the notice is repeated with neither.
    TheRoom().SetLeaverStatus(true);
    SendToGame(ERoomCommandStartNotify);
    TheRoom().SetLeaverStatus(false);
    m_Rooms->hasStarted = true;
    SendToGame(ERoomCommandStartNotify);
    EXPECT_FALSE(YxGlobals::is_Ingame);
    m_Rooms->hasStarted = false;
    SendToGame(ERoomCommandStartNotify);
    EXPECT_EQ(m_Rooms->scenes, Texts{"J_02"});
    EXPECT_TRUE(YxGlobals::is_Ingame && TheRoom().CurrentStatus() == Status::LoadingGame);

    // Leaving the room has to take back the role of host, which this player received above.
    SendToGame(PKT_GAME_LEAVE_GAME_AK);
    EXPECT_FALSE(YxGlobals::PlayerM->IsHost);
}

TEST_F(NetworkLobbyTest, DamagedTablesDontCrashTheGame)
{
    Queue();
    // With the connections gone, the game's replies to damaged messages can't reach a server or
    // disturb the test.
    Server().Close();
    Hub().CloseAll();
    // A fixed seed makes a failure repeatable.
    std::mt19937 random(20);
    const Packet intactMessages[] = {
        SignInAnswer(0), Matched(false, 4), List(MatchNumber), Created(1), Joined(1, 3),
        Entered(4),      Left(2),           Readied(1),        NewHost(2), NewCar(1)};
    for (int round = 0; round < 300; ++round)
    {
        // A damaged table may still be readable and take effect, so each round starts with a fresh
        // room.
        YxGlobals::PlayerM->CreateGameRoom(eGameMode::ITEMTEAM);
        for (Packet message : intactMessages)
        {
            message.body = Mutated(*message.body, random);
            Hub().ProcessTCP(message);
            ASSERT_LE(TheRoom().PlayerCount(), 6);
        }
    }
    // Shows that some of the tables really were unreadable. If all had passed, the rounds would
    // have tested little.
    EXPECT_TRUE(m_Log.Has("can't be read and is ignored"));
}

TEST_F(NetworkLobbyTest, RoomMemberRecordContainsAllReceivedFields)
{
    const VerifiedTable<Room::NotifyEnter::Response> notice(Entered(3).Table());
    // The members of a room and the users of a quick join have different table types, and both
    // have to fill the same record. The numbers differ within each table, so two swapped fields
    // can't go unnoticed.
    const YxNetRoomUser entered(*notice->Member(), *notice->Member()->Equip());
    EXPECT_EQ(entered.NickName, "Player42000");
    EXPECT_EQ((std::vector{entered.CarIndex, entered.SpoilerIndex, entered.TireIndex,
                           entered.PaintIndex, entered.CharacterIndex, entered.PetIndex}),
              (std::vector{1, 2, 3, 4, 5, 6}));

    TableBuilder b;
    const VerifiedTable<RoomParameters::QuickJoin::User> user(
        b.Finish(RoomParameters::QuickJoin::CreateUserDirect(
            b, true, 1, 2, "noon", 3, "Cy", 4, "192.0.2.7", 5,
            RoomParameters::QuickJoin::CreateEquipment(b), 6)));
    const YxNetRoomUser joined(*user, *user->Equip());
    EXPECT_EQ(engine::Format("{0} {1} {2} {3} {4} {5} {6} {7}:{8} {9}", joined.IsHost,
                             int(joined.IndexAtRoom), joined.UniqueNo, joined.LoginTime,
                             joined.Uuid, joined.NickName, joined.PingValue, joined.ClientUdpIp,
                             joined.ClientUdpPort, int(joined.State)),
              "True 1 2 noon 3 Cy 4 192.0.2.7:5 6");
}

// --- the move to another server ---

TEST_F(NetworkLobbyTest, MatchOnAnotherServerNeedsOneSignInAndUsesItsRelay)
{
    // The second round starts with a request still pending at the old server. Its answer will
    // never come, so the move must not depend on the lock being clear.
    for (const bool wasLocked : {false, true})
    {
        Queue();
        // Taken before the match arrives, because Server() refers to the new server from then on.
        ScriptedServer& first = Server();
        ScriptedServer& second = AddServer("second", "127.0.0.3");
        SetLock(wasLocked);
        SendToGame(Matched(true, 5, "second"));
        // The game has to close the old connection before it opens the new one, about a second
        // later.
        EXPECT_EQ(first.ReadBytes(), Bytes());
        Wait(1.1);
        second.Accept();
        EXPECT_EQ(ReceivedNames(), Texts{"1"});

        SendToGame(SignInAnswer(0));
        // The room is requested after the new server's relay is set up, which is why 7 comes
        // before 15.
        SetUpUdp(second);
        Wait(0.1);
        EXPECT_EQ(ReceivedNames(), (Texts{"7", "15"}));
        EXPECT_EQ(std::ranges::count(Analytics(), "E_LOADING_END"), 0);
        // Long enough for the time limits of a move, which end below 16 seconds in the test of
        // failed moves, to expire without a late popup.
        Wait(20);
        EXPECT_EQ(PressOk(), Texts{});
    }
}

TEST_F(NetworkLobbyTest, MoveToAnotherServerCompletesEvenIfTheMatchIsCancelled)
{
    Queue();
    ScriptedServer& second = AddServer("second", "127.0.0.3");
    SendToGame(Matched(true, 5, "second"));
    // Stops the search between leaving the old server and reaching the new one. Sign-in and UDP
    // setup still have to be completed, or the player would be left without a server, but no room
    // is requested any more.
    Lobby().StopMatchmakingRoutines();
    Wait(1.1);
    second.Accept();
    SendToGame(SignInAnswer(0));
    SetUpUdp(second);
    Wait(0.1);
    EXPECT_EQ(ReceivedNames(), (Texts{"1", "7"}));
}

TEST_F(NetworkLobbyTest, FailedMoveToAnotherServerIsReportedAsALostConnection)
{
    const Texts lost{"Msg_UnstableNetwork"};
    // Returns the new server, since the match has already made it the current one. The game waits
    // about a second before it connects, so the caller can still change how that server behaves.
    const auto startMoveToServer = [&]() -> ScriptedServer&
    {
        Queue();
        AddServer("second", "127.0.0.3");
        SendToGame(Matched(true, 5, "second"));
        return Server();
    };

    // Nobody listens at the new server. The game tries three times, with a popup for each, and
    // then reports the loss.
    startMoveToServer().StopListening();
    Wait(3.2);
    Texts popups(3, "Msg_ServerConnectError_GameServer");
    popups.push_back(lost[0]);
    EXPECT_EQ(PressOk(), popups);

    // A refused sign-in is reported within 0.7 s. If the sign-in gets no answer, or succeeds but
    // the relay stays silent, the game is still waiting after 14.5 s and gives up before 15.2 s.
    for (const auto& [result, seconds] :
         {std::pair<std::optional<int>, double>(10, 0), {std::nullopt, 14.5}, {0, 14.5}})
    {
        startMoveToServer();
        Wait(1.1);
        Server().Accept();
        if (result)
            SendToGame(SignInAnswer(*result));
        if (seconds > 0)
        {
            Wait(seconds);
            EXPECT_EQ(m_Screens->popups, Texts{});
        }
        Wait(0.7);
        EXPECT_EQ(PressOk(), lost);
    }
}

// --- without a match ---

TEST_F(NetworkLobbyTest, AQuickJoinFindsASeatOrOpensARoom)
{
    using namespace RoomParameters::QuickJoin;
    // Sends a request and answers it with the given result and a room whose single member has this
    // player's account. By that account the game recognises its own seat, and the number 2 puts it
    // in the second slot.
    const auto answer = [&](int result)
    {
        Lobby().RequestQuickJoin(eGameMode::SPEED);
        EXPECT_EQ(VerifiedTable<Request>(OnlyMessage().Table())->Equip()->Pet(), 0);
        TableBuilder b;
        const std::vector members{
            CreateUserDirect(b, false, 2, 0, "", OwnUuid(), "Cy", 0, "", 0, CreateEquipment(b))};
        SendToGame({PKT_GAME_QUICK_JOIN_AK,
                    b.Finish(CreateResponse(
                        b, result, CreateRoomInfoDirect(b, 1, 1, 1, Track(), 9, &members)))});
    };
    Queue();
    answer(1);
    EXPECT_EQ(Seats(), "-L---- 0");
    EXPECT_EQ(Events(), Texts{"entered 1"});
    // Result 7 makes the room invalid, while result 6 below means that there was no seat and makes
    // the game ask for a room of its own.
    answer(7);
    EXPECT_FALSE(TheRoom().IsValid());

    answer(6);
    EXPECT_EQ(ReceivedNames(), Texts{"15"});
    SendToGame(Created(1));
    // Longer than the seven seconds after which a match fills its empty seats. A room without a
    // match must stay as it is.
    Wait(10);
    EXPECT_EQ(Seats(), "L----- 0");
}

TEST_F(NetworkLobbyTest, AtTheRealServerAPlayerOpensARoomChangesHisCarAndStarts)
{
    SignInAtWeb();
    m_Login->StartConnectServer();
    Await([] { return YxGlobals::is_logined; });
    // The game first asks the relay three seconds after the sign-in by its own clock. The real
    // server's answer then takes real time, which Await allows for.
    Wait(3.1);
    Await([] { return Lobby().IsUdpConnected; });

    Lobby().RequestQuickJoin(eGameMode::SPEED);
    Await([] { return TheRoom().LocalPlayer() != nullptr; });
    Lobby().ChangeEquipment(21, 22, 23, 24);
    // The new car shows up in the room only after the server has confirmed it, so the change has
    // to be awaited.
    Await([] { return TheRoom().LocalPlayer()->m_CharacterTopID == 24; });
    EXPECT_EQ(TheRoom().LocalPlayer()->m_ArrayVehicleParts, (std::vector{21, 22, 23, 0, 0}));
    Lobby().SendReadyStatus(true);
    Await([] { return TheRoom().ReadyCount() == 1; });
    Lobby().Start(&YxNetworkLobby::CorAllUserReadyStatus);
    // Gives the routine the game time that it needs. The server's notice and the loading of the
    // scene follow in their own time.
    Wait(5.2);
    Await([&] { return !m_Rooms->scenes.empty(); });
    EXPECT_EQ(PressOk(), Texts{});
}

TEST_F(NetworkLobbyTest, ATimeAttackIsOpenedStartedAndLeft)
{
    SignInWithUdp();
    std::string events;
    Lobby().OnResponseCreateTimeAttackModeListeners.Add([&] { events += "created "; });
    Lobby().OnResponseTimeAttackModeStartListeners.Add([&] { events += "started "; });
    Lobby().OnResponseLeaveTimeAttackModeListeners.Add([&] { events += "left "; });
    Lobby().OnTimeAttackRankingInitListeners.Add([&](int32_t) { events += "ranked"; });

    Lobby().RequestCreateTimeAttackMode();
    SendToGame(PKT_GAME_CREATE_TIMEATTACK_MODE_AK);
    // A repeated answer must not announce the time attack twice, as the single "created" in the
    // expected text shows.
    SendToGame(PKT_GAME_CREATE_TIMEATTACK_MODE_AK);
    Lobby().RequestTimeAttackModeStart(70000);
    SendToGame(ETimeAttackModeCommandStartAck);
    Lobby().RequestLeaveTimeAttackMode();
    SendToGame(PKT_GAME_LEAVE_TIMEATTACK_MODE_AK);
    // The ranking comes from the web server and not over the game server's connection, so it isn't
    // among the three messages counted below.
    Web().RequestTimeAttackRankingList(Track());
    Settle();

    EXPECT_EQ(events, "created started left ranked");
    const std::vector<Packet> messages = ReceivedMessages();
    ASSERT_EQ(messages.size(), 3u);
    // The map index in the message has 16 bits, so 70000 arrives as 70000 - 65536 = 4464. The
    // analytics event keeps the full number.
    EXPECT_EQ(
        VerifiedTable<TRVNetwork::TimeAttackMode::RequestStart>(messages[1].Table())->MapIndex(),
        4464);
    EXPECT_EQ(Analytics(), (Texts{"E_TIME_ATTACK_CREATE", "E_TIME_ATTACK_SELECT_TRACK_ID 70000"}));
}
