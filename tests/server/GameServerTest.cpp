/*
 * Drives the game server through simulated game connections and checks its answers, the messages
 * other players receive, the log and the state of the connections. Most tests connect or sign in
 * players through the fixture, send packets with Ask, and compare the returned text, which names
 * the messages that came back. Datagrams go straight to the server's OnDatagram, whose optional
 * result is the datagram to send on. Time passes only as Wait is called with a number of seconds,
 * so the tests can place events just before and just after a limit. Tables, settings and the store
 * belong to the fixture, and a test may change them before it acts.
 */
#include "game/wire/schema/TimeAttack.h"
#include "server/rules/TimeAttack.h"
#include "tests/game/wire/Mutations.h"
#include "tests/server/GameServerFixture.h"

using enum ETimeAttackModeCommand;
namespace Trial = TRVNetwork::TimeAttackMode;

TEST_F(GameServerTest, SignsInOnlyALiveSessionWithTheRightKeys)
{
    // The session is a live one, so the two requests with changed settings can fail only because
    // of the key or the game id. Flipping one bit keeps the length the same, so a check of the
    // length alone wouldn't notice.
    const std::string session = Connect().session;
    game::ServerSettings settingsWithWrongKey = settings, settingsWithWrongGameId = settings;
    settingsWithWrongKey.publisher_private_key[0] ^= 1;
    settingsWithWrongGameId.client_game_id[0] ^= 1;
    // An unknown session, an empty one, a wrong key, a wrong game id and an unreadable body must
    // all give the same result, 10.
    for (const Packet& request :
         {ask::SignIn(settings, std::string(32, 'a')), ask::SignIn(settings, ""),
          ask::SignIn(settingsWithWrongKey, session), ask::SignIn(settingsWithWrongGameId, session),
          Packet(PKT_GAME_LOGIN_RQ, Bytes(9, 0xFF))})
    {
        // Each request gets a new connection, so no outcome depends on an earlier failure.
        Game& game = Connect();
        EXPECT_EQ(Ask(game, request), "2");
        EXPECT_EQ(game.SignInResult(), 10);
    }

    Game& game = Connect();
    Ask(game, ask::SignIn(settings, game.session));
    const auto answer = game.Last<TRVNetwork::Login::Parameter::Response>(PKT_GAME_LOGIN_AK);
    EXPECT_EQ(answer->Result(), 0);
    EXPECT_EQ(answer->Account()->Uuid(), uint64_t(game.uuid));
    // The time itself varies from run to run, so only the length of its text is compared.
    EXPECT_EQ(TextOf(answer->ServerTime()).size(), std::string("2020-05-04 13:30:00").size());

    // The session is live and belongs to another account. It is refused because this connection
    // has already signed in.
    Ask(game, ask::SignIn(settings, Connect().session));
    EXPECT_NE(game.SignInResult(), 0) << "a connection can't change its account";
    // Session ids must not end up in the log.
    EXPECT_FALSE(log.Has(game.session));
}

TEST_F(GameServerTest, SignInsAreLoggedOnceAndWithoutControlCharacters)
{
    Game& game = Connect("192.0.2.7");
    // Besides the escape, line end and delete characters, the name holds U+009B, a control
    // character that takes two bytes in UTF-8. Dropping single bytes from 0x80 to 0x9F would
    // damage the Korean text, because its last character ends in the byte 0x80, so the filter has
    // to work on whole characters.
    const std::string name = "\x1B[2J민준\xC2\x9Bm\r\n\x7F";
    game.session = Accounts(store).SignIn(NewSecret(), name).session_id;
    for (int i = 0; i < 2; ++i)    // the second sign-in must not be logged
        Ask(game, ask::SignIn(settings, game.session, 1));
    EXPECT_EQ(log.Text(), "[2J민준m has signed in from 192.0.2.7\n");
}

TEST_F(GameServerTest, ASecondSignInReplacesTheFirstOnlyIfForced)
{
    // Without the force argument the newcomer gets result 3 and the first connection stays as it
    // was. With it, the first connection gets a last message and is closed, and the other racer is
    // told as well.
    Gather(2);
    Game& second = Connect();
    Ask(second, ask::SignIn(settings, racers[1]->session));
    EXPECT_EQ(second.SignInResult(), 3);
    EXPECT_TRUE(racers[1]->isOpen);

    Ask(second, ask::SignIn(settings, racers[1]->session, 1));
    EXPECT_EQ(second.SignInResult(), 0);
    EXPECT_EQ(racers[1]->TakeMessages(), "40");
    EXPECT_FALSE(racers[1]->isOpen);
    EXPECT_EQ(racers[0]->TakeMessages(), "22");
}

TEST_F(GameServerTest, ClosesConnectionsThatSkipTheSignInOrStaySilent)
{
    settings.silence_seconds = 60;
    Game &forward = Connect(), &neverSignsIn = Connect(), &silent = SignIn(), &lively = SignIn();
    // A request before the sign-in closes the connection at once and without an answer.
    EXPECT_EQ(Ask(forward, ask::Match(true)), "");
    EXPECT_FALSE(forward.isOpen);

    // The first ping goes out at 5 s and is answered at 5.25 s with the server time it carried.
    // The server takes the difference, 250 ms, and reports it in the next ping at 10 s.
    Wait(5.25);
    ASSERT_EQ(lively.pings.size(), 1u);
    const uint64_t sent =
        VerifiedTable<TRVNetwork::Ping::Response>(lively.pings[0].Table())->ServerTime();
    Ask(lively, {PKT_GAME_PING_AK,
                 ask::Table([&](auto& b) { return TRVNetwork::Ping::CreateRequest(b, sent); })});
    // This reaches 9.95 s, and the next wait reaches 10 s, the limit for signing in.
    Wait(4.7);
    EXPECT_TRUE(neverSignsIn.isOpen);
    Wait(0.05);
    EXPECT_FALSE(neverSignsIn.isOpen);
    EXPECT_EQ(VerifiedTable<TRVNetwork::Ping::Response>(lively.pings.at(1).Table())->Value(), 250);

    // This reaches 59.9 s. At 60 s the silent player has used up silence_seconds, while the lively
    // one was last heard at 5.25 s and may stay until 65.25 s.
    Wait(49.9);
    EXPECT_TRUE(silent.isOpen);
    Wait(0.1);
    EXPECT_FALSE(silent.isOpen);
    EXPECT_TRUE(lively.isOpen);
    Ask(lively, PKT_GAME_LOGOUT_RQ);
    EXPECT_FALSE(lively.isOpen);
}

TEST_F(GameServerTest, OnlyAPlayersOwnUnusedUdpAddressIsAccepted)
{
    Game &owner = SignInWithUdp(), &game = SignIn(), &elsewhere = SignIn("127.0.0.2");
    EXPECT_TRUE(owner.IsUdpSetUp());
    // The server answers to the address the datagram came from and also writes that address into
    // the body, which is how a game learns what it looks like from outside.
    const std::optional<OutgoingDatagram> answer =
        server.OnDatagram(elsewhere.udp, ask::UdpConnectRequest());
    std::string failure;
    const VerifiedTable<TRVNetwork::UDP::Connect::Response> seen(
        Datagram::Read(answer.value().bytes, Sender::Server, failure).value().body);
    EXPECT_EQ(answer->to, elsewhere.udp);
    EXPECT_EQ((Address{seen->Ip()->str(), uint16_t(seen->Port())}), elsewhere.udp);

    // The answer is the same whether the address is accepted or not, so the outcome has to be read
    // from IsUdpSetUp.
    const auto isAccepted = [&](const std::string& ip, int port)
    {
        EXPECT_EQ(Ask(game, ask::SetUpUdp(ip, port)), "8");
        return game.IsUdpSetUp();
    };
    // Refused because no datagram has come from this address yet.
    EXPECT_FALSE(isAccepted(game.udp.ip, game.udp.port));
    // The server has seen this address, but its IP differs from that of the game's own connection.
    EXPECT_FALSE(isAccepted(elsewhere.udp.ip, elsewhere.udp.port));
    // This one has the right IP and was seen, but another player is using it.
    EXPECT_FALSE(isAccepted(owner.udp.ip, owner.udp.port));
    server.OnDatagram(game.udp, ask::UdpConnectRequest());
    // Cut to 16 bits, this number would equal the real port, so the range must be checked before
    // the conversion.
    EXPECT_FALSE(isAccepted(game.udp.ip, game.udp.port + 65536));
    EXPECT_TRUE(isAccepted(game.udp.ip, game.udp.port));
    // Repeating the request is harmless: a player's own address doesn't count as taken by someone
    // else.
    EXPECT_TRUE(isAccepted(game.udp.ip, game.udp.port));
    // Losing the connection frees its address for others.
    server.OnLost(owner);
    EXPECT_TRUE(isAccepted(owner.udp.ip, owner.udp.port));

    EXPECT_EQ(
        server.OnDatagram(game.udp, *Datagram{EUDPPacket::PKTUDP_PING_RQ}.Write(Sender::Client))
            .value()
            .bytes,
        (Bytes{8, 0, 0, 0, 0, 0, 2, 0}));
}

TEST_F(GameServerTest, TheRelayDropsCarStatesWithAWrongSenderOrReceiver)
{
    Race(2);
    // Kept from the first race, because the next call to Race replaces the racers.
    const Address addressInOtherRoom = racers[1]->udp;
    Race(4);
    server.OnLost(*racers[3]);
    // In order: an address nobody uses, a player outside any race, a racer whose connection is
    // lost, a sender posing as car 2, two states in which only one of the two sender numbers is
    // right, a receiver who has left, a receiver number out of range, and a sender from the room
    // of two, where there is no place 2 although the room of four has one.
    const std::pair<Address, Bytes> dropped[] = {
        {{"127.0.0.1", 9}, ask::State(1, 1, 0)},  {SignInWithUdp().udp, ask::State(1, 1, 0)},
        {racers[3]->udp, ask::State(3, 3, 0)},    {racers[1]->udp, ask::State(2, 2, 0)},
        {racers[1]->udp, ask::State(1, 2, 0)},    {racers[1]->udp, ask::State(2, 1, 0)},
        {racers[1]->udp, ask::State(1, 1, 3)},    {racers[1]->udp, ask::State(1, 1, 200)},
        {addressInOtherRoom, ask::State(1, 1, 2)}};
    for (const auto& [from, bytes] : dropped)
        EXPECT_FALSE(server.OnDatagram(from, bytes));

    // The datagram must leave from the server address that the receiver itself is connected to,
    // not from the sender's.
    racers[2]->serverIp = "127.0.1.1";
    const OutgoingDatagram datagram =
        server.OnDatagram(racers[1]->udp, ask::State(1, 1, 2, 77)).value();
    EXPECT_EQ(datagram.fromIp, "127.0.1.1");
    EXPECT_EQ(datagram.to, racers[2]->udp);
    std::string failure;
    const VerifiedTable<TRVNetwork::UDP::SyncData::Response> notice(
        Datagram::Read(datagram.bytes, Sender::Server, failure).value().body);
    EXPECT_EQ(notice->ErrorCode(), 0);
    const auto& car = *notice->SyncData();
    // The expected values are all different, so two fields swapped while copying the state would
    // show up here.
    EXPECT_EQ((std::vector<double>{
                  double(car.PCount()), double(car.PSlot()), car.PTime(), car.PPositionX(),
                  car.PPositionZ(), car.PRotationW(), car.PVelocityY(), car.PAngularVelZ(),
                  double(car.PAnimCharacterID()), car.PCurrentDistance(),
                  double(car.MDriftDashBoostLevel()), double(car.MOnParaglidingState())}),
              (std::vector<double>{77, 1, 2, 3, 5, 9, 11, 15, 17, 19, 22, 26}));

    // When a player's port changes, the others are notified, and the relay sends to the new port.
    const Address moved{"127.0.0.1", 30000};
    // The new address must first be seen by the server, or the port change that follows would be
    // refused.
    server.OnDatagram(moved, ask::UdpConnectRequest());
    EXPECT_EQ(
        Ask(*racers[2],
            {ERoomCommandRelayUdpPacketReq,
             ask::Table([](auto& b) { return Rooms::UpdateUdp::CreateRequest(b, 0, 30000); })}),
        "");
    const auto change =
        racers[0]->Last<Rooms::UpdateUdp::Response>(ERoomCommandRelayUdpPacketNotify);
    // The notice carries 2, the sender's real place in the room, although the request held 0.
    EXPECT_TRUE(change->IndexAtRoom() == 2 && change->Port() == 30000);
    EXPECT_EQ(server.OnDatagram(racers[1]->udp, ask::State(1, 1, 2)).value().to, moved);
}

TEST_F(GameServerTest, TimeAttackLapsAreTimedByTheGameOrByTheArrivalOfItsReports)
{
    // The test sets its own minimum lap time, so it doesn't depend on the table. Three laps of
    // 2000 ms make 6000 ms the shortest accepted total: 6000 is stored below and 5999 is refused.
    // A single lap may be shorter, such as the 1929 ms one.
    S_MAP& map = *std::ranges::find(store.tables.maps, 5, &S_MAP::mode);
    map.lap_time_min = 2000;
    const auto track = uint16_t(map.index);
    // Plays one whole run and sums up the answer as text: whether it was stored, whether it
    // improved the player's own record, the best time of all players, the reported total, and the
    // three lap times.
    const auto run = [&](Game& game, std::vector<double> laps, uint64_t total,
                         uint8_t finishType = 0, const std::vector<uint32_t>& lapsOfGame = {})
    {
        EXPECT_EQ(
            Ask(game, {ETimeAttackModeCommandStartReq,
                       ask::Table([&](auto& b) { return Trial::CreateRequestStart(b, track); })}),
            "49/2");
        // This wait comes before the report that play has begun, so it isn't counted in the first
        // lap.
        Wait(3);
        EXPECT_EQ(Ask(game, ETimeAttackModeCommandPlayingNowReq), "");
        for (const double lap : laps)
        {
            Wait(lap);
            EXPECT_EQ(Ask(game, ETimeAttackModeCommandUpdateLapCountReq), "49/5");
        }
        const auto finish = [&](auto& b)
        {
            return Trial::CreateRequestFinishDirect(b, finishType, total,
                                                    lapsOfGame.empty() ? nullptr : &lapsOfGame);
        };
        EXPECT_EQ(Ask(game, {ETimeAttackModeCommandFinishReq, ask::Table(finish)}), "49/7");
        const auto answer = game.Last<Trial::ResponseFinish>(ETimeAttackModeCommandFinishAck);
        EXPECT_EQ(answer->Users()->Get(1)->Uuid(), uint64_t(game.uuid));
        return engine::Format("{0} {1} best {2} own {3} = {4} {5} {6}",
                              answer->IsSuccess() ? "stored" : "refused",
                              answer->Renewal() ? "new" : "old", answer->Users()->Get(0)->LapTime(),
                              answer->Users()->Get(1)->LapTime(), answer->TrackLapTime1(),
                              answer->TrackLapTime2(), answer->TrackLapTime3());
    };
    Game &first = SignIn(), &second = SignIn();
    EXPECT_EQ(Ask(first, PKT_GAME_CREATE_TIMEATTACK_MODE_RQ), "46");
    // The same run with finish type 0 is stored next, so the type alone causes this refusal.
    EXPECT_EQ(run(first, {5, 3, 2}, 9000, 1), "refused old best 0 own 9000 = 0 0 0");
    // The reports came after 5, 3 and 2 s, and these shares are scaled to the 9001 ms total.
    // Rounding is applied to the running sums, 4500.5 to 4501 and 7200.8 to 7201, so the laps are
    // 4501, 2700 and 1800 and add up exactly.
    EXPECT_EQ(run(first, {5, 3, 2}, 9001), "stored new best 9001 own 9001 = 4501 2700 1800");
    EXPECT_EQ(run(first, {1, 1, 1}, 9002), "stored old best 9001 own 9002 = 3001 3000 3001");
    EXPECT_EQ(Ask(first, PKT_GAME_LEAVE_TIMEATTACK_MODE_RQ), "48");
    EXPECT_EQ(run(second, {1, 1}, 2000), "refused old best 9001 own 2000 = 1000 1000 0");
    EXPECT_EQ(run(second, {0, 0, 0}, 3000), "refused old best 9001 own 3000 = 0 0 0");
    EXPECT_EQ(run(second, {4, 4, 4}, 12'000), "stored new best 9001 own 12000 = 4000 4000 4000");
    // The reports took 11 s for a run of 6 s. Taking the 5 s excess from the 7 s lap leaves 2 s
    // for each; plain scaling would have given about 1091, 3818 and 1091.
    EXPECT_EQ(run(second, {2, 7, 2}, 6000), "stored new best 6000 own 6000 = 2000 2000 2000")
        << "the second lap was paused";
    EXPECT_EQ(run(second, {2, 2, 2}, 5999), "refused old best 6000 own 5999 = 2000 1999 2000");
    EXPECT_EQ(run(second, {5.5, 5.5, 3}, 9000), "stored old best 6000 own 9000 = 3536 3535 1929")
        << "two laps were paused";
    // Several runs were stored, but the ranking lists each player once.
    EXPECT_EQ(TimeAttack(store).Ranking(track).rank_list.size(), 2u);

    // Newer games send the times of their laps, so a report that was held up doesn't matter.
    EXPECT_EQ(run(first, {2, 7, 0}, 8000, 0, {2000, 2500, 3500}),
              "stored new best 6000 own 8000 = 2000 2500 3500");
    // These lists have too few laps, a lap of zero, a sum of 8001 instead of 8000, and a sum that
    // equals 8000 only if it overflows 32 bits. Each time the server falls back on the arrival
    // times, 4, 2 and 2 s.
    for (const std::vector<uint32_t>& wrongLaps : {std::vector<uint32_t>{4000, 4000},
                                                   {0, 4000, 4000},
                                                   {2000, 2500, 3501},
                                                   {UINT32_MAX, 1, 8000}})
        EXPECT_EQ(run(first, {4, 2, 2}, 8000, 0, wrongLaps),
                  "stored old best 6000 own 8000 = 4000 2000 2000");
    EXPECT_EQ(run(first, {0, 0, 0}, 7000, 0, {2000, 2500, 2500}),
              "refused old best 6000 own 7000 = 0 0 0");

    const Database::Transaction edit(store.database);    // while this exists, storing a run fails
    EXPECT_EQ(run(second, {2, 2, 1}, 5000), "refused old best 6000 own 5000 = 2000 2000 1000");
}

TEST_F(GameServerTest, TakesAnyRequestsInAnyOrder)
{
    Race(3);
    // Taken while the room exists, so that later rounds can send a request to join a real room.
    const Packet join = racers[1]->JoinRequest();
    for (int i = 0; i < 5; ++i)
        racers.push_back(&SignInWithUdp());
    // Requests listed twice are drawn twice as often, which helps races to get further.
    const Packet requests[] = {ask::Match(true),
                               ask::Create(0),
                               ask::QuickJoin(),
                               ask::QuickJoin(),
                               join,
                               ask::Ready(),
                               ask::Ready(),
                               ask::Goal(60'000),
                               ask::Goal(1, true),
                               ask::UseItem({7}, {1}, {2}),
                               ask::SetUpUdp("127.0.0.1", 20001),
                               ERoomCommandStartReq,
                               ERoomCommandCompleteLoadingReq,
                               ERoomCommandCompleteLoadingReq,
                               ERoomCommandStartPlayingReq,
                               ETimeAttackModeCommandPlayingNowReq,
                               ETimeAttackModeCommandUpdateLapCountReq};
    // The fixed seed makes a failure repeatable.
    std::mt19937 random(20);
    for (int round = 0; round < 30'000; ++round)
    {
        Game& game = *racers[random() % racers.size()];
        Packet request = requests[random() % std::size(requests)];
        // Matchmaking is drawn in 1 of 17 cases and kept in 1 of 8 of those, so about once in 136
        // rounds.
        if (request.protocol_id == PKT_GAME_MATCHING_START_RQ && random() % 8 != 0)
            continue;    // keeps matchmaking rare, because it removes players from their rooms
        if (random() % 2)
            request.body = game::Mutated(request.body.value_or(Bytes()), random);
        // Overwrites the command number in a quarter of the requests, so bodies also arrive under
        // commands they weren't made for.
        if (random() % 4 == 0)
            request.sub_id = int8_t(random() % 28);
        server.OnPacket(game, request);
        // However garbled a request is, a signed-in player must not be disconnected for it. ASSERT
        // stops at the first failure, while the log still ends with its cause.
        ASSERT_TRUE(game.isOpen) << log.Text();
        server.OnDatagram(
            game.udp, game::Mutated(ask::State(random() % 3, random() % 3, random() % 3), random));
        Wait(0.1);
    }
    // Once everyone has gone, no room may remain, whatever state the rounds left it in.
    for (Game* game : racers)
        server.OnLost(*game);
    EXPECT_EQ(server.RoomCount(), 0u);
    EXPECT_FALSE(log.Has("the race can't be stored")) << log.Text();
}
