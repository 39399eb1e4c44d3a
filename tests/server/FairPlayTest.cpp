// Clients that misbehave are disconnected or refused, and the others finish their race.
#include "server/Limits.h"
#include "tests/server/GameServerFixture.h"

// Runs rooms and races on the server of GameServerTest while one client floods, cheats, stalls or
// holds connections, and checks what the others notice. The fixture's functions bring the games in
// `racers` to the needed phase, Ask sends a request and returns the replies as text, and the clock
// moves only during Wait. The order of `racers` matters: the first one is the host in the room
// tests, and ExpectOthersToFinish takes it for the one who misbehaves. In the texts, "25/19" is a
// refused room command.
class FairPlay : public GameServerTest
{
protected:
    // Expects everybody to finish except the first of `racers`, who misbehaves.
    void ExpectOthersToFinish()
    {
        for (Game* game : std::span(racers).subspan(1))
            Ask(*game, ask::Goal(60'000));
        // Result throws if no result message has arrived, so the server needs this time to end the
        // race first.
        Wait(10);
        // Seats count from 1 in the order of joining, so seat 1 belongs to the first racer and is
        // left out. With four racers, each result must contain 2:60000, 3:60000 and 4:60000.
        for (const Game* game : std::span(racers).subspan(1))
            for (size_t seat = 2; seat <= racers.size(); ++seat)
                EXPECT_NE(Result(*game).find(std::to_string(seat) + ":60000"), std::string::npos);
    }
    // Names four seats, but only seat 3 can be cleared: 0 and 9 don't exist, and 1 is the host's
    // own.
    Packet Kick() const
    {
        const Bytes places{0, 3, 1, 9};
        return {ERoomCommandKickOtherReq,
                ask::Table([&](auto& b) { return Rooms::Kick::CreateRequestDirect(b, &places); })};
    }
};

TEST_F(FairPlay, GamesAreDisconnectedForFloodingButNotForABacklog)
{
    Race(4, false);
    Wait(50);
    // No tick runs during this loop or the one below, so each is a single burst at one moment of
    // the server's clock.
    for (int i = 0; i < 100; ++i)
        Ask(*racers[3], ask::UseItem({7}));
    EXPECT_TRUE(racers[3]->isOpen)
        << "after an outage, a player may send the messages saved up since";

    DiscardMessages();
    int sent = 0;
    // The upper bound ends the loop if the server never closes the connection. The message that
    // causes the closing is counted too, so at most 200 messages may pass before it.
    for (; racers[0]->isOpen && sent < 100'000; ++sent)
        server.OnPacket(*racers[0], ask::UseItem({7}));
    EXPECT_LE(sent, 201);
    EXPECT_TRUE(racers[1]->TakeMessages().ends_with("25/23 22 25/5"));
    ExpectOthersToFinish();
}

TEST_F(FairPlay, AHostCanOnlyKickPlayersFromAnOpenWaitingRoom)
{
    Gather(4);
    EXPECT_EQ(Ask(*racers[0], Kick()), "25/19")
        << "in a matched room, the host can't remove players";

    // The pointers stay valid because `games` is a deque, which doesn't move its elements when it
    // grows.
    racers = {&SignInWithUdp(), &SignInWithUdp(), &SignInWithUdp(), &SignInWithUdp()};
    // The matching number 0 makes this an open room, whereas the fixture's Match passes the number
    // of a real match.
    Ask(*racers[0], ask::Create(0));
    for (Game* game : std::span(racers).subspan(1))
        Ask(*game, ask::QuickJoin());
    DiscardMessages();
    // Only the host may kick, so the same request fails from seat 2 and succeeds from seat 1.
    EXPECT_EQ(Ask(*racers[1], Kick()), "25/19");
    EXPECT_EQ(Ask(*racers[0], Kick()), "25/7 22");
    EXPECT_EQ(racers[2]->TakeMessages(), "25/7 21");
    for (Game* game : {racers[0], racers[1], racers[3]})
        Ask(*game, ask::Ready());
    Ask(*racers[0], ERoomCommandStartReq);
    EXPECT_EQ(Ask(*racers[0], Kick()), "25/19");
    for (Game* game : {racers[0], racers[1], racers[3]})
        Ask(*game, ERoomCommandCompleteLoadingReq);
    // Unlike Race, this test sends no ERoomCommandStartPlayingReq. The race has to start without
    // it, so the wait before SecondsToFinish is longer than the usual 3 seconds.
    Wait(6.1 + SecondsToFinish);
    EXPECT_EQ(Ask(*racers[0], Kick()), "25/19");
    for (Game* game : {racers[0], racers[1], racers[3]})
        Ask(*game, ask::Goal(60'000));
    Wait(10);
    // The cleared seat 3 is still listed, last and without a time, but the kicked player's profile
    // counts no race.
    EXPECT_EQ(Result(*racers[0]), "1:60000* 2:60000 4:60000 3:- ");
    EXPECT_EQ(Leagues(store).Profile(racers[2]->uuid)[0].play_count, 0);
}

TEST_F(FairPlay, ImpossibleFinishTimesAreRefused)
{
    CountDown(3);
    Ask(*racers[0], ERoomCommandStartPlayingReq);
    ExpectAfter(3, *racers[1], "25/14");
    const auto minRaceTime = store.tables.MinRaceTime(racers[0]->Created()->RoomInfo()->MapId());
    ASSERT_GT(minRaceTime, 30'000);
    Wait(1);
    // One second after the start, even the map's shortest allowed time and giving up are refused,
    // for the player as well as for a bot.
    for (const bool isBot : {false, true})
        for (const uint64_t lapTime : {uint64_t(1000), uint64_t(minRaceTime), NoLapTime})
            EXPECT_EQ(Ask(*racers[0], ask::Goal(lapTime, isBot)), "25/19");
    EXPECT_TRUE(log.Has("a result after 1000 ms is refused")) << log.Text();
    Wait(SecondsToFinish);
    // Enough time has passed by now, so this is refused only for being one millisecond below the
    // minimum.
    EXPECT_EQ(Ask(*racers[0], ask::Goal(uint64_t(minRaceTime) - 1)), "25/19");
    EXPECT_EQ(Ask(*racers[0], ask::Goal(NoLapTime)), "25/15");
    Wait(20);
    EXPECT_EQ(racers[1]->TakeMessages(), "25/15")
        << "giving up must not start the countdown for the others";
    ExpectOthersToFinish();
}

TEST_F(FairPlay, AHostWhoCreatesNoRoomIsChosenLastNextTime)
{
    // Lets all `racers` ask for a match and returns the uuid of the chosen host, or 0 if no member
    // is marked as host. Match() reads the latest message, so repeated calls see the new match.
    const auto match = [&]
    {
        for (Game* game : racers)
            Ask(*game, ask::Match(true));
        Wait(10);
        const auto match = racers.back()->Match();
        for (const auto* member : *match->RoomCreateInfo()->Members())
            if (member->IsHost())
                return Uuid(member->Uuid());
        return 0;
    };
    Game &firstHost = SignInWithUdp(), &other = SignInWithUdp();
    racers = {&firstHost, &other};
    EXPECT_EQ(match(), firstHost.uuid);
    // The pause passes without ask::Create, and that is what counts against the chosen host.
    Wait(10);
    EXPECT_EQ(match(), other.uuid);
    Wait(10);
    EXPECT_EQ(match(), firstHost.uuid) << "neither host created a room, so the earlier one is next";
    Wait(10);
    EXPECT_EQ(match(), other.uuid) << "hosts who create no room must take turns";
    Ask(other, ask::Create(other.Match()->MatchingAttribute()->MatchingNumber()));
    Ask(firstHost, firstHost.JoinRequest());
    Wait(0.025);

    racers = {&firstHost};
    EXPECT_EQ(match(), firstHost.uuid) << "there is no other player";
    // Creating this room clears the host's record, so the last check can expect this player to be
    // chosen before the other.
    Ask(firstHost, ask::Create(firstHost.Match()->MatchingAttribute()->MatchingNumber()));
    Wait(0.025);
    racers = {&firstHost, &other};
    EXPECT_EQ(match(), firstHost.uuid) << "this host has created a room since";
}

TEST_F(FairPlay, SilentAndRefusedConnectionsKeepNobodyOut)
{
    // The server already exists here, so the test relies on it seeing later changes to `settings`.
    settings.max_user = 2;
    SignIn();
    for (int i = 0; i < Limits::MaxUnauthenticatedConnectionsPerAddress; ++i)
        EXPECT_TRUE(Connect("127.0.0.2").isOpen);
    Game& rejectedGame = Connect("127.0.0.2");
    EXPECT_EQ(rejectedGame.TakeMessages(), "4");
    EXPECT_FALSE(rejectedGame.isOpen);

    Game& game = Connect();
    for (const bool isOpen : {true, true, false})
    {
        EXPECT_EQ(Ask(game, ask::SignIn(settings, "x")), "2");
        EXPECT_EQ(game.isOpen, isOpen);
    }
    Game& second = SignIn();
    EXPECT_EQ(second.SignInResult(), 0);
    // SignIn has already taken the replies as text, so nothing is left to take. They stay in
    // `inbox`, where the next line finds the refusal.
    EXPECT_EQ(SignIn().TakeMessages(), "");
    EXPECT_EQ(games.back().inbox.back().protocol_id, PKT_GAME_EXCEED_MAX_SESSION_NT);
    EXPECT_FALSE(games.back().isOpen);
    // The server is full with two players, yet this sign-in succeeds because it takes over the
    // session of one of them.
    Ask(Connect(), ask::SignIn(settings, second.session, 1));
    EXPECT_EQ(games.back().SignInResult(), 0)
        << "the new connection must replace the player's earlier one";
}

TEST_F(FairPlay, GamesWithOutdatedPackagesAreNotMatched)
{
    Game& game = SignInWithUdp();
    EXPECT_EQ(Ask(game, ask::Match(true)), "60");
    // The server asks for the edition through a function, so the change takes effect at once. The
    // first game signed in under the old edition and is refused; a game that signs in afterwards
    // is accepted.
    edition = "second";
    EXPECT_EQ(Ask(game, ask::Match(true)), "60 61");
    EXPECT_EQ(game.Match()->MatchingResult(), int(EMatchmakingResult::EMatchmakingWrongVersion));
    EXPECT_EQ(Ask(SignInWithUdp(), ask::Match(true)), "60");
}

// Simulates that this machine's clock was far ahead when the previous race was stored.
TEST_F(FairPlay, RaceNumbersIncreaseEvenIfTheClockWasAhead)
{
    Gather(1);
    const uint64_t laterRaceNumber = uint64_t(1) << 60;
    Leagues(store).RecordRace({laterRaceNumber, League::Speed, {{.uuid = racers[0]->uuid}}});
    Race(1);
    // Race has replaced `racers`, so this is a new game and not the one in the stored race. Its
    // number must still exceed 2^60.
    EXPECT_GT(racers[0]->Created()->RoomInfo()->IdentifyingNumber(), laterRaceNumber);
}
