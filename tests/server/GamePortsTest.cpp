// Tests the ports of the game server and the relay with real sockets.
#include "server/net/GamePorts.h"
#include "engine/base/WorkerThread.h"
#include "engine/storage/Files.h"
#include "game/protocol/LocalServer.h"
#include "server/Limits.h"
#include "tests/game/wire/Mutations.h"
#include "tests/server/Guest.h"
#include "tests/server/ScriptedClient.h"

#include <arpa/inet.h>
#include <deque>
#include <gtest/gtest.h>

using namespace server;
using enum EPacket;
using enum ERoomCommand;

namespace
{
// Runs the real program with six clients over TCP and UDP, then disturbs it and checks that the
// race continues. The constructor starts the program in a new folder, signs the clients in and
// brings them to the start of a race; ExpectRaceToGoOn then sends one message over each protocol
// from the first client to the second. The two tests without this fixture run an EventLoop of
// their own and stop it by closing one end of a socket pair.
class GamePorts : public testing::Test
{
protected:
    GamePorts()
    {
        // Real time passes here, unlike in GameServerTest, so waits of 60 seconds keep a slow
        // machine from running into a time limit during the setup.
        game::ServerSettings settingsWithLongWaits = game::ServerSettings::Read().value();
        settingsWithLongWaits.room_list_seconds = settingsWithLongWaits.join_seconds =
            settingsWithLongWaits.ready_seconds = settingsWithLongWaits.match_seconds =
                settingsWithLongWaits.sign_in_seconds = 60;
        program = game::LocalServer::Start(settingsWithLongWaits, folder);
        // Read back from the running program, because the clients take their ports from these
        // settings.
        settings = program->Settings();
        for (int i = 0; i < 6; ++i)
        {
            sessions.push_back(Guest(settings, SocketHandler(settings.web_port)).sessionId);
            racers.emplace_back(&games.emplace_back(settings))->SignInWithUdp(sessions.back());
        }
        ScriptedClient::CountDown(racers);
        for (ScriptedClient* game : racers)
            game->AwaitStart();
    }

    // Skill notices from earlier messages may still be queued, such as the item 1 that another
    // test sends, so they are skipped until the 77 arrives.
    void ExpectRaceToGoOn()
    {
        games[0].Send(ask::UseItem({77}));
        while (VerifiedTable<ask::Rooms::Skill::Response>(
                   games[1].Await(ERoomCommandSkillNotify).Table())
                   ->SkillIndex()
                   ->Get(0) != 77)
        {
        }
        ScriptedClient::SendBytes(games[0].udp, ask::State(0, 0, 1));
        EXPECT_EQ(games[1].NextDatagram().protocol_id, EUDPPacket::PKTUDP_SERVER_RELAY_NT);
    }

    const std::filesystem::path folder = NewFolder();
    // Members are destroyed in reverse order, so the clients go first, then the program.
    std::unique_ptr<game::LocalServer> program;
    game::ServerSettings settings;
    std::vector<std::string> sessions;
    // A deque keeps the pointers in `racers` valid, even when a test adds more clients.
    std::deque<ScriptedClient> games;
    std::vector<ScriptedClient*> racers;
};
}    // namespace

TEST_F(GamePorts, StrangersAndBrokenFramesHarmNobodyElse)
{
    std::mt19937 random(20);
    const game::Bytes signIn = WriteFrame(ask::SignIn(settings, "nobody"), Sender::Client, 1);
    for (int round = 0; round < 200; ++round)
    {
        ScriptedClient stranger(settings);
        ScriptedClient::SendBytes(stranger.udp, game::Mutated(ask::State(0, 0, 1), random));
        ScriptedClient::SendBytes(stranger.tcp, game::Mutated(signIn, random));
        // Ends only the sending direction: the server sees the end of the stream, while its
        // answers can still be read below until it closes the connection.
        shutdown(stranger.tcp, SHUT_WR);
        while (stranger.Next())
        {
        }
    }

    // First more bytes than a valid datagram has, then 14 bytes, as many as a frame without a
    // payload needs, whose length field makes no sense.
    ScriptedClient::SendBytes(games[5].udp, game::Bytes(3000, 0xFF));
    ScriptedClient::SendBytes(games[5].tcp, game::Bytes(14, 0xFF));
    // This frame is too long once it is decompressed, so the game is disconnected.
    games[4].Send({PKT_GAME_PING_AK, game::Bytes(Limits::MaxInflatedFrameBytes)});
    // Reading until Next returns nothing proves that the server closed the connection. Another
    // racer must then be told that this one has left.
    for (const int broken : {5, 4})
    {
        while (games[size_t(broken)].Next())
        {
        }
        games[1].Await(PKT_GAME_LEAVE_GAME_NT);
    }
    ExpectRaceToGoOn();
}

TEST_F(GamePorts, LastMessagesArriveBeforeTheConnectionCloses)
{
    ScriptedClient again(settings);
    again.Send(ask::SignIn(settings, sessions[5], 1));
    again.Await(PKT_GAME_LOGIN_AK);
    // This arrives while the server is giving up the connection. If a TCP socket is closed with
    // unread input, the connection is reset and the other side can lose messages it hasn't read
    // yet, so this case is the hard one.
    games[5].Send(ask::UseItem({1}));
    games[5].Await(PKT_LOGIN_SERVER_OTHER_PLACE_LOGIN);
    EXPECT_FALSE(games[5].Next());

    // The loop opens one connection more than is allowed, and the last one is refused. Its request
    // for the first racer's session must have no effect, since ExpectRaceToGoOn still sends from
    // that racer.
    for (int i = 0; i <= Limits::MaxUnauthenticatedConnectionsPerAddress; ++i)
        games.emplace_back(settings);
    games.back().Send(ask::SignIn(settings, sessions[0], 1));
    games.back().Await(PKT_GAME_EXCEED_MAX_SESSION_NT);
    EXPECT_FALSE(games.back().Next());
    ExpectRaceToGoOn();
}

TEST(GameConnection, IsClosedWhenTheGameStopsReading)
{
    int closeSignal[2];
    ASSERT_EQ(socketpair(AF_UNIX, SOCK_STREAM | SOCK_CLOEXEC, 0, closeSignal), 0);
    struct Talker : ConnectionHandler
    {
        void OnOpened(GameConnection& opened) override { connection = &opened; }
        void OnPacket(GameConnection&, const Packet&) override {}
        // Clearing the pointer stops the sending below, and closing `end` makes the loop stop,
        // because the loop watches the other end of the pair.
        void OnLost(GameConnection&) override
        {
            connection = nullptr;
            close(end);
        }

        GameConnection* connection = nullptr;
        int end = -1;
    } talker;
    talker.end = closeSignal[1];
    EventLoop loop;
    loop.StopWhenClosed(closeSignal[0]);
    // Port 0 lets the system choose a free one. This client never reads, so the buffers between
    // the two sides fill up.
    const TcpConnection game(ListenForConnections(loop, {"127.0.0.1", 0}, talker));
    size_t sent = 0;
    loop.Repeat(
        [&]
        {
            for (int i = 0; talker.connection && i < 100; ++i, sent += 80)
                talker.connection->Send({PKT_GAME_PING_RQ, game::Bytes(80)});
            return std::chrono::milliseconds(1);
        });
    // Returns only after OnLost. The limit below is 50 MB of payload, or 625,000 messages of 80
    // bytes.
    loop.Run();
    EXPECT_LT(sent, 50'000'000u);
    close(closeSignal[0]);
}

// All addresses in 127.0.0.0/8 belong to this machine. By default, the system would reply from
// 127.0.0.1.
TEST(RelayPort, SendsFromTheAddressThatTheGameHasCalled)
{
    EventLoop loop;
    const uint16_t port = ListenForDatagrams(
        loop, {"0.0.0.0", 0},
        [](const Address& from, game::ByteView wantedSender) {
            return OutgoingDatagram{from, {1}, std::string(game::AsText(wantedSender))};
        });
    int closeSignal[2];
    ASSERT_EQ(socketpair(AF_UNIX, SOCK_STREAM | SOCK_CLOEXEC, 0, closeSignal), 0);
    loop.StopWhenClosed(closeSignal[0]);
    const engine::WorkerThread serverThread([&] { loop.Run(); });

    const int game = socket(AF_INET, SOCK_DGRAM | SOCK_CLOEXEC, 0);
    // Without a timeout, a lost answer would block recvfrom forever instead of failing the check.
    const timeval timeout{120, 0};
    setsockopt(game, SOL_SOCKET, SO_RCVTIMEO, &timeout, sizeof timeout);
    // The first datagram is empty, so no sender is asked for, and the answer must come from the
    // address that was called. The second asks for a different address.
    for (const auto& [wantedSender, sender] :
         {std::pair<std::string, std::string>("", "127.0.1.1"), {"127.0.0.3", "127.0.0.3"}})
    {
        // Built anew for each datagram, because recvfrom overwrites it with the address that the
        // answer came from.
        sockaddr_in relay{AF_INET, htons(port), {inet_addr("127.0.1.1")}, {}};
        auto* const address = reinterpret_cast<sockaddr*>(&relay);
        socklen_t size = sizeof relay;
        sendto(game, wantedSender.data(), wantedSender.size(), 0, address, size);
        char answer = 0;
        EXPECT_EQ(recvfrom(game, &answer, 1, 0, address, &size), 1);
        EXPECT_EQ(inet_ntoa(relay.sin_addr), sender);
    }
    close(game);
    // Stops the loop, so that the thread can end before `loop` is destroyed.
    close(closeSignal[1]);
}
