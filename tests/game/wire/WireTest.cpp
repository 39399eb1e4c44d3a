// Game and server share the codec and could share a bug, so the expected bytes were worked out by
// hand.
#include "engine/base/Log.h"
#include "game/wire/Datagram.h"
#include "game/wire/Frame.h"
#include "game/wire/Table.h"
#include "game/wire/schema/Entering.h"
#include "game/wire/schema/Relay.h"
#include "game/wire/schema/Waiting.h"
#include "tests/game/wire/Hex.h"
#include "tests/game/wire/Mutations.h"

#include <gtest/gtest.h>
#include <zlib.h>

using namespace game;
using namespace game::YxNetwork;
using enum ClientSocketCodes;
using enum EPacket;
using enum ERoomCommand;
using enum EUDPPacket;
using enum Sender;

namespace
{
// Checks the byte formats of TCP frames, UDP datagrams and tables. Packets go through WriteFrame
// and come back through a FrameReader, mostly by way of ReadAll, which feeds a stream in pieces
// and collects the messages; `FixedFrames` supplies packets and bytes for several tests. Later
// tests do the same for Datagram, VerifiedTable and TableBuilder, and the last one gives randomly
// changed bytes to the readers. Frames and datagrams depend on who sends them, so those calls name
// Client or Server.
Bytes operator+(Bytes first, const Bytes& second)
{
    first.insert(first.end(), second.begin(), second.end());
    return first;
}

// The error code follows the sub-id. In the expected frame, the last bytes 39 and 22 are 0x13 and
// 8 after the XOR with 2A: sub-id 19, then the code.
Packet FailureWithCode()
{
    Packet packet(ERoomCommandCommandFailed);
    packet.packet_type = PacketType::Packet_SubIdError;
    packet.error_code = 8;
    return packet;
}

// One message and its encoding, checked in both directions. The data size inside depends on the
// sender: for 8 bytes of content, a client's frame says 2 (28 XOR 2A), which leaves out 6 bytes,
// and a server's frame says 8 (22 XOR 2A).
struct FixedFrame
{
    Sender sender;
    // Written with the lowest byte first: 0x01020304 becomes 04 03 02 01, which is 2E 29 28 2B
    // after the XOR.
    uint32_t number;
    Packet packet;
    Bytes bytes;
};

// Compressed flag, length, key; then, XORed with 2A: data size, id, number, payload.
const FixedFrame FixedFrames[] = {
    {Client, 1, PKT_GAME_LEAVE_GAME_RQ, Hex("00 08000000 2A  282A 3E2A 2B2A2A2A")},
    {Client, 2, ERoomCommandCompleteLoadingReq, Hex("00 09000000 2A  292A 332A 282A2A2A  20")},
    {Client,
     0x01020304,
     {PKT_GAME_PING_AK, Hex("01FF")},
     Hex("00 12000000 2A  262A 2C2A 2E29282B  282A2A2A2A2A2A2A 2BD5")},
    {Client,
     3,
     {ETimeAttackModeCommand::ETimeAttackModeCommandFinishReq, Hex("80")},
     Hex("00 12000000 2A  262A 1B2A 292A2A2A  2C 2B2A2A2A2A2A2A2A AA")},
    {Server, 1, PKT_GAME_LEAVE_GAME_AK, Hex("00 08000000 2A  222A 3F2A 2B2A2A2A")},
    {Server, 2, ERoomCommandStartCountDownNotify, Hex("00 09000000 2A  232A 332A 282A2A2A  26")},
    {Server, 3, FailureWithCode(), Hex("00 0A000000 2A  202A 332A 292A2A2A  39 22")},
    {Server,
     4,
     {PKT_GAME_LOGIN_AK, Hex("01FF")},
     Hex("00 12000000 2A  382A 282A 2E2A2A2A  282A2A2A2A2A2A2A 2BD5")},
    {Server,
     5,
     {ERoomCommandGoalInNotify, Hex("80")},
     Hex("00 12000000 2A  382A 332A 2F2A2A2A  25 2B2A2A2A2A2A2A2A AA")}};

// The frame that starts the countdown. Its content is a zlib stream with one stored block.
const Bytes CompressedCountdown =
    Hex("01 14000000 2A  7801 01 0900 F6FF 232A332A2B2A2A2A26 076C017A");

// Returns a frame with this content, compressed and with the key 0.
Bytes CompressedFrame(const Bytes& content)
{
    // compressBound gives the largest size the stream can need. compress then sets `size` to the
    // real one, and the rest of the buffer is cut off.
    uLongf size = compressBound(content.size());
    Bytes stream(size);
    compress(stream.data(), &size, content.data(), content.size());
    stream.resize(size);
    // Only the two lower bytes of the length are filled in, so the stream must be shorter than
    // 65536 bytes.
    return Bytes{1, uint8_t(size), uint8_t(size >> 8), 0, 0, 0} + stream;
}

struct Reading
{
    std::vector<Packet> packets;
    ClientSocketCodes last = NO_DATA;
};

// One reader gets all the pieces, so a frame cut between two of them is completed by the second.
// Receive is repeated only while it returns REMAIN, which delivers a message and says that more
// bytes are waiting. Any other code ends the loop for this piece, and the next piece is appended
// even after an error.
Reading ReadAll(Sender sender, std::initializer_list<ByteView> pieces)
{
    FrameReader reader(sender);
    Reading reading;
    for (const ByteView piece : pieces)
    {
        reader.Append(piece);
        do
        {
            Packet packet;
            reading.last = reader.Receive(packet);
            if (reading.last == SUCCESS || reading.last == REMAIN)
                reading.packets.push_back(packet);
        } while (reading.last == REMAIN);
    }
    return reading;
}
}    // namespace

TEST(Frame, EachPayloadTypeIsEncodedAndDecodedCorrectly)
{
    engine::LogCapture log;
    for (const auto& [sender, number, packet, bytes] : FixedFrames)
    {
        SCOPED_TRACE(ToHex(bytes));
        EXPECT_EQ(ToHex(WriteFrame(packet, sender, number)), ToHex(bytes));
        const Reading reading = ReadAll(sender, {bytes});
        EXPECT_EQ(reading.last, SUCCESS);
        EXPECT_EQ(reading.packets, std::vector{packet});
    }
    // The error code 8 from FailureWithCode is logged by the name of a room command. The count
    // below covers the whole loop, so a further log line from any frame fails the test.
    EXPECT_TRUE(log.Has("[Error RoomCommand errorcode] : ERoomCommandStartReq"));
    EXPECT_EQ(log.Lines(), 2) << log.Text();
}

// Pins the size at which compression starts. With its 8 bytes of length, a table of 91 bytes makes
// a payload of 99, which is sent as it is; a table of 92 bytes makes 100, which is deflated.
TEST(Frame, APayloadOfAHundredBytesIsXoredAndThenDeflated)
{
    EXPECT_EQ(ReadAll(Server, {CompressedCountdown}).packets,
              std::vector<Packet>{ERoomCommandStartCountDownNotify});
    EXPECT_EQ(WriteFrame({PKT_GAME_LOGIN_RQ, Bytes(91)}, Client, 1).size(), 6 + 8 + 99u);

    const Bytes frame = WriteFrame({PKT_GAME_LOGIN_RQ, Bytes(92)}, Client, 1);
    // The length in the header counts the deflated bytes, without the 6 bytes of the header
    // itself. 0x78 starts a zlib stream and isn't XORed with the key.
    EXPECT_EQ(Bytes(frame.begin(), frame.begin() + 7),
              (Bytes{1, uint8_t(frame.size() - 6), 0, 0, 0, 0x2A, 0x78}));
    Bytes content(200);
    uLongf size = content.size();
    ASSERT_EQ(uncompress(content.data(), &size, &frame[6], frame.size() - 6), Z_OK);
    content.resize(size);
    // The inflated content is still XORed: 4C stands for 0x66 = 102, the client's data size for
    // 108 bytes of content, and 76 for 0x5C = 92, the length of the table.
    EXPECT_EQ(content, Hex("4C2A 2B2A 2B2A2A2A  762A2A2A2A2A2A2A") + Bytes(92, 0x2A));
}

// The cuts also fall inside the headers and the compressed frames, and the first and last cut
// leave one piece empty. The message numbers in the stream aren't in order (the client's are 1, 1,
// 2, 0x01020304, 3), and the reader must accept that.
TEST(Frame, AStreamCutAtAnyByteGivesTheSameMessages)
{
    engine::LogCapture log;
    for (const Sender sender : {Client, Server})
    {
        // 300 bytes are enough for compression, so both streams begin with a compressed frame.
        std::vector<Packet> packets{{PKT_GAME_LOGIN_RQ, Bytes(300, 7)}};
        Bytes stream = WriteFrame(packets[0], sender, 1);
        if (sender == Server)    // adds a compressed frame without payload, which must be skipped
            stream = stream + CompressedFrame(Hex("0800 1500 01000000"));
        for (const FixedFrame& frame : FixedFrames)
            if (frame.sender == sender)
            {
                packets.push_back(frame.packet);
                stream = stream + frame.bytes;
            }
        for (size_t cut = 0; cut <= stream.size(); ++cut)
            EXPECT_EQ(ReadAll(sender, {ByteView(stream).first(cut), ByteView(stream).subspan(cut)})
                          .packets,
                      packets)
                << cut;
    }
}

// Makes one Receive call per case. The first two cases each lack one byte: 13 received bytes give
// NO_DATA, and 14 give INCOMPLETE. Where `leave` follows a broken frame, the reader must not take
// the missing bytes from it.
TEST(Frame, TheReaderReportsIncompleteAndInvalidFrames)
{
    engine::LogCapture log;
    // A complete message without a payload: key 0, size 8, id 0x15 = 21, number 1.
    const Bytes leave = Hex("00 08000000 00  0800 1500 01000000");
    const std::pair<Bytes, ClientSocketCodes> cases[] = {
        {Hex("00 08000000 00  0800 1500 010000"), NO_DATA},
        {Hex("00 09000000 00  0900 1900 01000000"), INCOMPLETE},
        {leave + Bytes{0}, REMAIN},
        {Hex("00 08000000 7F  777F 6A7F 7E7F7F7F"), SUCCESS},    // has a different key
        // An id without a payload type.
        {Hex("00 09000000 00  0900 3E00 01000000 05"), SUCCESS},
        {Hex("00 08000000 80  8880 9580 81808080"), ERROR},    // a negative key
        // The header claims more data than the frame contains.
        {Hex("00 08000000 00  1000 0200 01000000") + leave, ERROR},
        {Hex("00 02000000 00  0800") + leave, ERROR},    // too short for a header
        // Too short for a table's length.
        {Hex("00 0B000000 00  0B00 0200 01000000 010000"), ERROR},
        // Longer than any valid frame, so it would never arrive completely.
        {Hex("00 FAFF0000 00  0800 1500 01000000"), ERROR},
        {Hex("01 08000000 00  7801 0109 00F6FF23"), ERROR},    // a truncated stream
        {CompressedFrame(Bytes(FrameReader::MaxInflatedBytes + 1)), ERROR}};
    for (const auto& [bytes, code] : cases)
    {
        // Each case needs a new reader, or bytes left over from the previous case would come
        // first.
        FrameReader reader(Server);
        reader.Append(bytes);
        Packet packet;
        EXPECT_EQ(engine::EnumName(reader.Receive(packet)), engine::EnumName(code)) << ToHex(bytes);
        EXPECT_EQ(reader.Failure().empty(), code != ERROR);
        // This holds for the successful cases too, because their ids have no table.
        EXPECT_FALSE(packet.body);
    }
    EXPECT_TRUE(log.Has("!! Need Receive Packet Type :PKT_GAME_MATCHING_CANCEL_RQ"));

    // A table's length field has 8 bytes, but only the first 4 count. A length beyond the payload's
    // end is reduced.
    EXPECT_EQ(
        ReadAll(Server, {Hex("00 12000000 00  1200 0200 01000000 01000000FF000000 AABB"),
                         Hex("00 12000000 00  1200 0200 02000000 FFFFFFFF00000000 AABB")})
            .packets,
        (std::vector<Packet>{{PKT_GAME_LOGIN_AK, Hex("AA")}, {PKT_GAME_LOGIN_AK, Hex("AABB")}}));
}

TEST(PacketData, KnowsTheKindOfEveryId)
{
    using enum PacketType;
    engine::LogCapture log;
    const auto has = [](std::initializer_list<int> ids, int id)
    { return std::ranges::count(ids, id) > 0; };
    // The highest id in the lists is 62, so the range ends with ids that neither lookup knows.
    for (int id = 0; id < 70; ++id)
    {
        SCOPED_TRACE(id);
        const bool isCommand = id == 25 || id == 49;
        const bool isReceivedWithTable =
            has({1, 2, 5, 7, 8, 9, 13, 14, 15, 16, 17, 18, 19, 22, 29, 46, 48, 60, 61}, id);
        const bool isSentWithTable = has({1, 6, 7, 13, 15, 17, 29, 59}, id);
        // The log grows during the whole loop, so only the difference belongs to this id.
        const int before = log.Lines();
        EXPECT_EQ(PacketData::GetPacketDataType(EPacket(id), 30, 24), isCommand ? Packet_Full
                                                                      : isReceivedWithTable
                                                                          ? Packet_FlatData
                                                                          : Packet_Default);
        EXPECT_EQ(PacketData::GetSendPacketDataType(EPacket(id), 1), isCommand ? Packet_Full
                                                                     : isSentWithTable
                                                                         ? Packet_FlatData
                                                                         : Packet_Default);
        // Each lookup warns about an id it doesn't know; the ids listed here are known to have no
        // payload. Id 0 is in no list and gives 2 warnings, id 6 is known only for sending and
        // gives 1, and id 3 gives none.
        const int warningCount =
            !(isCommand || isReceivedWithTable || has({3, 10, 12, 20, 21, 40}, id)) +
            !(isCommand || isSentWithTable || has({3, 10, 12, 20, 45, 47, 62}, id));
        EXPECT_EQ(log.Lines() - before, warningCount);

        // Here the loop variable serves as the sub-id of the commands 25 and 49.
        EXPECT_EQ(PacketData::ComparePacketDataType(Packet_SubID, EPacket(25), int8_t(id)),
                  has({8, 10, 13}, id));
        EXPECT_EQ(PacketData::ComparePacketDataType(Packet_SubID, EPacket(49), int8_t(id)),
                  has({3, 4}, id));
    }
}

// Unlike in frames, the size counts the whole datagram for both senders: with a table of one byte
// it is 8 + 8 + 1 = 17, or 0x11.
TEST(Datagram, EachTypeIsEncodedAndDecodedCorrectly)
{
    // Size, number, code; then the length of the table, and the table.
    const std::tuple<Sender, Datagram, Bytes> cases[] = {
        {Client, {PKTUDP_PING_RQ}, Hex("0800 00000000 0100")},
        {Server, {PKTUDP_PING_AK}, Hex("0800 00000000 0200")},
        {Client, {PKTUDP_CONNECT_RQ, Hex("A1")}, Hex("1100 00000000 0300 0100000000000000 A1")},
        {Server, {PKTUDP_CONNECT_AK, Hex("A1B2")}, Hex("1200 00000000 0400 0200000000000000 A1B2")},
        {Client,
         {PKTUDP_SERVER_RELAY_RQ, Hex("C3")},
         Hex("1100 00000000 0500 0100000000000000 C3")},
        {Server,
         {PKTUDP_SERVER_RELAY_NT, Hex("D4")},
         Hex("1100 00000000 0600 0100000000000000 D4")}};
    std::string failure;
    for (const auto& [sender, datagram, bytes] : cases)
    {
        const Sender other = sender == Client ? Server : Client;
        EXPECT_EQ(datagram.Write(sender), bytes);
        EXPECT_EQ(Datagram::Read(bytes, sender, failure), datagram);
        // Each type belongs to one sender, so it can be neither written nor read in the name of
        // the other.
        EXPECT_FALSE(datagram.Write(other));
        EXPECT_FALSE(Datagram::Read(bytes, other, failure));
    }
    // Neither the number 7 nor the two extra bytes appear in the result.
    EXPECT_EQ(Datagram::Read(Hex("0A00 07000000 0200 FFFF"), Server, failure),
              Datagram{PKTUDP_PING_AK});
    EXPECT_EQ(Datagram::Read(Hex("0400 00000000 0600"), Server, failure),
              Datagram{PKTUDP_SERVER_RELAY_NT});
}

// Both the received bytes and the size field limit what is read. In the third case, 17 bytes
// arrive but the size says 18. In the fifth, B2 has arrived, but the size 17 ends before it, so
// the table of 2 bytes is incomplete.
TEST(Datagram, NeverReadsBeyondTheReceivedBytes)
{
    const std::pair<Bytes, std::string> cases[] = {
        {Hex("0800 00000000 02"), "not enough received packet size 7"},
        {Hex("5802 00000000 0200") + Bytes(600), "invalid body packet size 600"},
        {Hex("1200 00000000 0400 0200000000000000 A1"), "invalid body packet size 18"},
        {Hex("0700 00000000 0200"), "invalid body packet size 7"},
        {Hex("1100 00000000 0400 0200000000000000 A1B2"), "unexpected end of data"},
        {Hex("0800 00000000 0700"), "failed to decode body packet"}};
    for (const auto& [bytes, why] : cases)
    {
        std::string failure;
        EXPECT_FALSE(Datagram::Read(bytes, Server, failure));
        EXPECT_EQ(failure, why);
    }
}

TEST(Table, CanBeReadFromUnalignedMemory)
{
    namespace Ready = TRVNetwork::Room::Change::Ready;
    // One unrelated byte; the root's offset; a vtable of two slots; the table.
    const Bytes frame = Hex("EE  0C000000  0800 0800 0400 0500  08000000 03 01 0000");
    // The root's offset 0C leads to the table at byte 12. Its first field, 8, leads back to the
    // vtable at 4, whose slots 4 and 5 put the two values at 16 and 17.
    const VerifiedTable<Ready::Response> notice(ByteView(frame).subspan(1));
    ASSERT_TRUE(notice);
    EXPECT_EQ(notice->IndexAtRoom(), 3);
    EXPECT_TRUE(notice->IsReady());
    // 17 bytes end just before the second value.
    EXPECT_FALSE(VerifiedTable<Ready::Response>(ByteView(frame).subspan(1, 17)));
    EXPECT_FALSE(VerifiedTable<Ready::Response>({}));

    // In the expected bytes, the table is at 12 and its vtable at 12 - 6 = 6. The slot 7 puts the
    // value at 12 + 7 = 19, where 0x65 is 101.
    TableBuilder builder;
    EXPECT_EQ(builder.Finish(TRVNetwork::UDP::Connect::CreateRequest(builder, 101)),
              Hex("0C000000 0000  0600 0800 0700  06000000 000000 65"));
}

TEST(Wire, ReadersSurviveCorruptedBytes)
{
    namespace Join = TRVNetwork::Room::Parameter::Join;
    TableBuilder builder;
    // FlatBuffers can't start a table while another is unfinished, so the parts are built from the
    // inside out: equipment, user, room, answer.
    const std::vector members{Join::CreateUserDirect(builder, true, 1, 0, "", 9, "Fox", 0,
                                                     "127.0.0.1", 20001,
                                                     Join::CreateEquipment(builder, 1, 2, 3))};
    const Bytes table = builder.Finish(Join::CreateResponse(
        builder, 1, Join::CreateRoomInfoDirect(builder, 1, 1, 1, 1, 1, 1, &members)));

    engine::LogCapture log;
    // The fixed seed makes each run use the same changes, so a failure can be repeated.
    std::mt19937 random(20);
    size_t letters = 0;
    for (int round = 0; round < 20'000; ++round)
    {
        const Sender sender = round % 2 ? Client : Server;
        // The result is ignored, since reading only has to end without a crash. The frame is
        // picked regardless of its sender, and the compressed frame after it lets changes hit a
        // zlib stream too.
        ReadAll(sender,
                {Mutated(FixedFrames[random() % std::size(FixedFrames)].bytes + CompressedCountdown,
                         random)});

        std::string failure;
        // The type must fit the sender: Write returns nothing otherwise, and its result is
        // dereferenced below.
        const Datagram intactDatagram{sender == Client ? PKTUDP_CONNECT_RQ : PKTUDP_CONNECT_AK,
                                      Bytes(5)};
        const auto read =
            Datagram::Read(Mutated(*intactDatagram.Write(sender), random), sender, failure);
        ASSERT_EQ(read.has_value(), failure.empty());

        const VerifiedTable<Join::Response> answer(Mutated(table, random));
        // A table can pass verification although optional parts are missing, so each level is
        // checked before it is followed.
        if (answer && answer->RoomInfo() && answer->RoomInfo()->Members())
            for (const Join::User* member : *answer->RoomInfo()->Members())
                letters += std::string(TextOf(member->NickName())).size();
    }
    // Shows that some changed tables passed verification and were read down to the nickname.
    // Otherwise the loop above would have checked nothing there.
    EXPECT_GT(letters, 0u);
}
