/*
 * Tests the game's TCP and UDP sockets against a ScriptedServer on the loopback address, then the
 * binary format of two older records of a car's state. No second thread is needed, because the
 * system completes connections and buffers data for a server that does nothing. Several tests rely
 * on exactly that: a server that neither accepts nor reads is a frozen server.
 */
#include "engine/base/Log.h"
#include "engine/base/System.h"
#include "game/net/socket/OlderSyncRecords.h"
#include "game/net/socket/TCPClientSocket.h"
#include "game/net/socket/UDPRelaySocket.h"
#include "tests/game/net/ScriptedServer.h"
#include "tests/game/wire/Mutations.h"

#include <gtest/gtest.h>

#include <thread>

using namespace game;
using namespace game::YxNetwork;

// The two frames differ only in their eleventh byte, which changes with the count. The second
// connection has to produce the same pair again, so the count mustn't carry over.
TEST(TcpSocket, EachConnectionCountsItsFramesFromOne)
{
    ScriptedServer server("127.0.0.1");
    TCPClientSocket socket;
    for (int connections = 0; connections < 2; ++connections)
    {
        ASSERT_TRUE(socket.Connect(server.host, server.port));
        server.Accept();
        for (const char* const frame :
             {"00080000002a282a3e2a2b2a2a2a", "00080000002a282a3e2a282a2a2a"})
        {
            ASSERT_TRUE(socket.Send(EPacket::PKT_GAME_LEAVE_GAME_RQ));
            EXPECT_EQ(ToHex(server.ReadBytes()), frame);
        }
    }
}

TEST(TcpSocket, EstablishedConnectionIsUsableEvenAfterTheTimeout)
{
    ScriptedServer server("127.0.0.1");
    constexpr std::chrono::seconds ConnectTimeout(3);
    ConnectAttempt attempt(server.host, server.port, ConnectTimeout);
    // Waits until the system has finished connecting; the server needn't accept for that.
    while (!attempt.IsOver())
        std::this_thread::yield();
    // Sleeping for the whole limit guarantees that it has passed before FinishConnecting looks at
    // the attempt.
    std::this_thread::sleep_for(ConnectTimeout);
    TCPClientSocket socket;
    EXPECT_TRUE(socket.FinishConnecting(std::move(attempt)));
    EXPECT_TRUE(socket.Send(EPacket::PKT_GAME_LEAVE_GAME_RQ));
}

TEST(TcpSocket, CallsToAFrozenServerFailInsteadOfBlocking)
{
    const engine::LogCapture log;
    ScriptedServer server("127.0.0.1");
    TCPClientSocket socket;
    socket.SetTimeout(std::chrono::milliseconds(200));
    // Nothing is connected yet, so this has to fail as well.
    EXPECT_FALSE(socket.Send(EPacket::PKT_GAME_LEAVE_GAME_RQ));

    ASSERT_TRUE(socket.Connect(server.host, server.port));
    // Big packets fill the buffers of both sides quickly. The server never reads, so in the end a
    // Send stops partway and gives up after 200 ms.
    const Packet noise(EPacket::PKT_GAME_PING_AK, RandomBytes(50'000));
    while (socket.Send(noise))
        continue;
    EXPECT_TRUE(log.Has("the server has stopped reading"));
    EXPECT_FALSE(socket.Send(EPacket::PKT_GAME_LEAVE_GAME_RQ)) << "nothing may follow half a frame";

    // The system accepts a few connections on behalf of the frozen server, then stops responding.
    while (socket.Connect(server.host, server.port))
        continue;
    EXPECT_TRUE(log.Has("Can't connect to server : it doesn't answer"));
}

TEST(TcpSocket, EveryWaitEndsWhenTheProgramExits)
{
    const engine::LogCapture log;
    ScriptedServer server("127.0.0.1");
    TCPClientSocket socket;
    // An hour is too long for the test, so only the watch below can end a wait.
    socket.SetTimeout(std::chrono::hours(1));
    int checkCount = 0;
    // Answers yes at every third check. Each loop below therefore ends at its third check, with 3
    // and then 6 in total; a wait that ignored the answer would push the count further.
    const engine::EndRequestWatch watch([&] { return ++checkCount % 3 == 0; });

    ASSERT_TRUE(socket.Connect(server.host, server.port));
    const Packet noise(EPacket::PKT_GAME_PING_AK, RandomBytes(50'000));
    while (socket.Send(noise))
        continue;
    EXPECT_EQ(checkCount, 3);
    while (socket.Connect(server.host, server.port))
        continue;
    EXPECT_EQ(checkCount, 6);
}

TEST(RelaySocket, TakesTheFirstFreePortOrSaysThatItFailed)
{
    ScriptedServer relay("127.0.0.1");
    UDPRelaySocket socket;
    EXPECT_FALSE(socket.Start(relay.host, relay.relayPort, {relay.relayPort}))
        << "the port is in use";
    // An empty host and a port above 65535 are refused even though any local port would do.
    EXPECT_FALSE(socket.Start("", relay.relayPort, {0}));
    EXPECT_FALSE(socket.Start(relay.host, 70000, {0}));

    // The temporary server lets the system choose a port and gives it back at the end of this
    // statement.
    const uint16_t free = ScriptedServer("127.0.0.1").relayPort;
    // The first port belongs to the relay and is skipped, the second is taken, and the 0, which
    // would accept any port, isn't reached.
    ASSERT_TRUE(socket.Start("localhost", relay.relayPort, {relay.relayPort, free, 0}));
    ASSERT_TRUE(socket.SendTo({EUDPPacket::PKTUDP_PING_RQ}));
    // Called for its side effect: it stores the sender's address in relay.game.
    relay.NextDatagram();
    EXPECT_EQ(ntohs(relay.game.sin_port), free);
    EXPECT_EQ(socket.LocalPort(), free);
}

// --- the older forms of a car's state ---

namespace
{
// Spaces may separate bytes but not the two digits of one byte: "0201 ff" gives 02, 01 and ff.
Bytes FromHex(std::string_view text)
{
    Bytes bytes;
    for (size_t i = text.find_first_not_of(' '); i != text.npos;
         i = text.find_first_not_of(' ', i + 2))
        bytes.push_back(uint8_t(std::stoi(std::string(text.substr(i, 2)), nullptr, 16)));
    return bytes;
}

template <class Record> Record Decoded(const Bytes& bytes)
{
    Record record;
    ByteReader reader(bytes);
    record.StreamDecoding(reader);
    return record;
}

// Checks reading against fixed bytes, then writing by reading the result back. The written bytes
// aren't compared with the fixed ones, because the same data can be compressed in more than one
// way.
template <class Record> void ExpectRoundTrip(const Record& record, std::string_view hex)
{
    const Bytes expectedBytes = FromHex(hex);
    EXPECT_EQ(Decoded<Record>(expectedBytes), record);
    ByteWriter written;
    record.StreamEncoding(written);
    EXPECT_EQ(Decoded<Record>(written.bytes), record);

    // A fixed seed repeats the same damage in every run. A damaged record may still be readable,
    // but the only exception allowed is MalformedData; any other one fails the test.
    std::mt19937 random(13);
    int refused = 0;
    for (int round = 0; round < 2000; ++round)
        try
        {
            Decoded<Record>(Mutated(written.bytes, random));
        }
        catch (const MalformedData&)
        {
            ++refused;
        }
    EXPECT_GT(refused, 0);
}
}    // namespace

// The data after the four-byte size is LZF-compressed: a control byte n below 32 is followed by n +
// 1 literal bytes.
TEST(OlderSyncRecords, AreReadAndWrittenInTheirBinaryFormat)
{
    // clang-format off
    ExpectRoundTrip(
        UdpPacketSyncData{"a", 0x102, -1, "bc", 0x304, 5, 1, 6, {2, 4, 8}, {0.25f, 0.5f, -1, 1},
                          {2, 3, 4}, {0.75f, 0, -0.25f}, 7, 8, 9, 0x50A, true},
        "0100 61 0201 ff 0200 6263 0403  31000000"
        " 1c 05 0000803f 06000000 00000040 00008040 00000041 1900 3200 9cff 6400"
        " 11 c800 2c01 9001 4b00 0000 e7ff 07 08 09 0a05 01");
    // The size counts compressed bytes including the control bytes: 5d is 93, or 33 + 33 + 27. The
    // floats of this record take four bytes each, so 0.5 is 0000003f, whereas the record above
    // stores several as hundredths in two bytes: 0.25 becomes 25, written 1900.
    ExpectRoundTrip(
        RelayPacketSyncLZH{1, {2, 4, 8}, {0, 0, 0.5f, 1}, {-2, -4, -8}, {1, 0, 0}, {0, 2, 0},
                           0.25f, 3, 4, 5, 16, -1, -6, true, false, true},
        "5d000000"
        " 1f 0000803f 00000040 00008040 00000041 00000000 00000000 0000003f 0000803f"
        " 1f 000000c0 000080c0 000000c1 0000803f 00000000 00000000 00000000 00000040"
        " 19 00000000 0000803e 0300 0400 05 00008041 000080bf faff 01 00 01");
    // clang-format on

    for (const auto& [value, hundredths] :
         {std::pair(400.0f, 32767), {-400.0f, -32768}, {-1.239f, -123}, {NAN, 0}})
        EXPECT_EQ(ToShortFromFloat(value), hundredths);
}
