/*
 * Builds TCP frames and takes them apart again. WriteFrame encodes the payload, puts a
 * PacketHeader before it, XORs both, deflates them if the payload is long and puts a plain
 * PacketBody in front. FrameReader collects a connection's bytes, waits until a whole frame is
 * there and passes it to ReadBody, which undoes these steps in reverse order. The payload's format
 * isn't stored in the frame: the reader derives it from the message id plus the first payload byte
 * for clients, or plus the sizes for servers. Malformed input is thrown as MalformedData and
 * becomes ERROR in Receive.
 */
#include "game/wire/Frame.h"

#include "engine/base/Format.h"
#include "engine/base/Log.h"
#include "game/wire/ByteStream.h"
#include "game/wire/FrameSteps.h"

namespace game::YxNetwork
{
namespace
{
struct PacketBody
{
    // 1 + 4 + 1 bytes, streamed field by field without the padding that the struct has in memory.
    static constexpr size_t Size = 6;

    void StreamEncoding(ByteWriter& to) const { to.Write(is_compressed, body_size, encrypt_key); }
    void StreamDecoding(ByteReader& from) { from.ReadInto(is_compressed, body_size, encrypt_key); }

    bool is_compressed = false;
    uint32_t body_size = 0;    // everything after this header
    int8_t encrypt_key = 0;
};

struct PacketHeader
{
    static constexpr size_t Size = 8;

    void StreamEncoding(ByteWriter& to) const { to.Write(data_size, protocol_id, sequence_number); }
    void StreamDecoding(ByteReader& from)
    {
        from.ReadInto(data_size, protocol_id, sequence_number);
    }

    // The payload's length, plus 2 in frames from a client or 8 in frames from a server.
    uint16_t data_size = 0;
    EPacket protocol_id{};
    uint32_t sequence_number = 0;
};

// 14 bytes, the least that TakeFrame waits for before it looks at a frame.
constexpr size_t HeadersSize = PacketBody::Size + PacketHeader::Size;

template <class... Values> void LogWire(std::string_view pattern, const Values&... values)
{
    if (WireLogSwitch)
        engine::Log(engine::Format(pattern, values...));
}

// Default messages have an empty payload. The others hold, in this order, a sub id, an error code
// and a table with its length, as far as their type has them. A Packet_Full with a table of 20
// bytes takes 1 + 8 + 20 = 29 bytes. ReadPayload must keep the same order.
Bytes WritePayload(const Packet& packet)
{
    using enum PacketType;
    const PacketType kind = packet.packet_type;
    ByteWriter payload;
    if (kind != Packet_Default && kind != Packet_FlatData)
        payload.Write(packet.sub_id);
    if (kind == Packet_SubIdError)
        payload.Write(packet.error_code);
    if (kind == Packet_FlatData || kind == Packet_Full)
    {
        payload.Write(uint64_t(packet.Table().size()));
        payload.Append(packet.Table());
    }
    return std::move(payload.bytes);
}

// packet_type must be set before the call, since it decides which fields are read.
void ReadPayload(ByteReader payload, Packet& packet)
{
    using enum PacketType;
    const PacketType kind = packet.packet_type;
    if (kind != Packet_Default && kind != Packet_FlatData)
        payload.ReadInto(packet.sub_id);
    if (kind == Packet_SubID)
        LogWire("[RoomCommand SubID] : {0}", engine::EnumName(ERoomCommand{packet.sub_id}));
    if (kind == Packet_SubIdError)
    {
        payload.ReadInto(packet.error_code);
        engine::Warn("[Error RoomCommand SubID] : " +
                     engine::EnumName(ERoomCommand{packet.sub_id}));
        engine::Warn("[Error RoomCommand errorcode] : " +
                     engine::EnumName(ERoomCommand{packet.error_code}));
    }
    if (kind == Packet_FlatData || kind == Packet_Full)
    {
        const size_t length = uint32_t(payload.Read<uint64_t>());
        // A length beyond the end of the payload is cut to what is there instead of throwing, so
        // the table can be shorter than announced.
        const ByteView table = payload.Take(std::min(length, payload.Rest().size()));
        packet.body.emplace(table.begin(), table.end());
    }
}

// Used by the server. The message id, and for commands the sub id, determine the payload's format.
void ReadFromClient(ByteView payload, Packet& packet)
{
    // The test for an empty payload protects payload[0] below. In both cases the packet keeps its
    // initial type and the payload isn't read.
    if (payload.empty() || !PacketData::HasSendPacketDataType(packet.protocol_id))
        return;
    packet.packet_type = PacketData::GetSendPacketDataType(packet.protocol_id, int8_t(payload[0]));
    ReadPayload(ByteReader(payload), packet);
}

// `dataSize` is the header's data_size, or 0 if the frame was compressed.
void ReadFromServer(ByteView payload, size_t dataSize, Packet& packet)
{
    if (!payload.empty())
    {
        // Servers' formats are told apart by size. An uncompressed payload of 1 byte, for example,
        // is looked up with a total of 15 and a data_size of 9.
        packet.packet_type = PacketData::GetPacketDataType(packet.protocol_id,
                                                           HeadersSize + payload.size(), dataSize);
        ReadPayload(ByteReader(payload), packet);
    }
    if (payload.size() != 1 && payload.size() != 2 && !packet.body)
        LogWire(" TCPClientSocket.Receive() : DATA_SIZE = not 1,2  ");
}

// Null if a server has sent a compressed frame without a payload.
std::optional<Packet> ReadBody(const PacketBody& frame, ByteView body, Sender sender,
                               size_t maxInflatedBytes)
{
    // The key is a signed byte, so valid keys are 0 to 127.
    if (frame.encrypt_key < 0)
        throw MalformedData("the frame's key is negative");
    // Inflating comes before the XOR because WriteFrame applies the XOR before deflating.
    Bytes plaintext = frame.is_compressed ? DecompressData(body, maxInflatedBytes)
                                          : Bytes(body.begin(), body.end());
    XorWith(plaintext, uint8_t(frame.encrypt_key));

    ByteReader reader(plaintext);
    PacketHeader header;
    header.StreamDecoding(reader);
    if (frame.is_compressed)
        LogWire("--Compress Size : {0} --Decompress Size : {1}", body.size(), plaintext.size());
    LogWire("[{0}Data Size] {1} [Header ProtocolID] {2} [Sequence Number] {3}",
            frame.is_compressed ? "Non Comp " : "", header.data_size, int(header.protocol_id),
            header.sequence_number);

    Packet packet(header.protocol_id);
    // Only uncompressed frames from a server are cut to data_size. The others use all remaining
    // bytes, so it doesn't matter there that data_size has just 16 bits and can't express a long
    // payload.
    if (sender == Sender::Client)
        ReadFromClient(reader.Rest(), packet);
    else if (!frame.is_compressed)
        ReadFromServer(reader.Take(std::max<size_t>(header.data_size, PacketHeader::Size) -
                                   PacketHeader::Size),
                       header.data_size, packet);
    else if (!reader.Rest().empty())
        ReadFromServer(reader.Rest(), 0, packet);
    else
        return std::nullopt;
    return packet;
}
}    // namespace

Bytes WriteFrame(const Packet& packet, Sender sender, uint32_t sequenceNumber)
{
    const Bytes payload = WritePayload(packet);
    // A payload of 20 bytes gives 22 from a client and 28 from a server.
    const size_t dataSize = payload.size() + (sender == Sender::Client ? 2 : PacketHeader::Size);
    ByteWriter body;
    PacketHeader{uint16_t(dataSize), packet.protocol_id, sequenceNumber}.StreamEncoding(body);
    body.Append(payload);
    XorWith(body.bytes, FrameKey);

    // The limit applies to the payload alone, without the 8 bytes of the header.
    const bool isLong = payload.size() >= PacketConstant::PACKET_COMPRESS_LIMIT;
    if (isLong)
        body.bytes = CompressData(body.bytes);

    ByteWriter frame;
    // Has to follow compression, because body_size is the number of bytes actually sent. The
    // receiver needs it, the flag and the key before it can decode anything, so this part stays
    // plain.
    PacketBody{isLong, uint32_t(body.bytes.size()), FrameKey}.StreamEncoding(frame);
    frame.Append(body.bytes);
    return std::move(frame.bytes);
}

void FrameReader::Append(ByteView bytes)
{
    assert(bytes.size() <= Room() && "receive the buffered frames before appending more");
    // Drops the frames already read and resets the offset in the same step. Room() counts only
    // unread bytes, so the buffer stays within BufferSize.
    m_Buffer.erase(m_Buffer.begin(), m_Buffer.begin() + ptrdiff_t(std::exchange(m_Offset, 0)));
    m_Buffer.insert(m_Buffer.end(), bytes.begin(), bytes.end());
}

void FrameReader::Clear()
{
    m_Buffer.clear();
    m_Offset = 0;
}

// If decoding throws, neither `packet` nor m_Offset has changed. Another call would meet the same
// bad frame again, until Clear is called.
ClientSocketCodes FrameReader::Receive(Packet& packet)
{
    try
    {
        return TakeFrame(packet);
    }
    catch (const MalformedData& bad)
    {
        m_Failure = bad.what();
        return ClientSocketCodes::ERROR;
    }
}

ClientSocketCodes FrameReader::TakeFrame(Packet& packet)
{
    // Repeats only after skipping a compressed server frame without a payload; all other paths
    // leave the loop.
    while (UnreadBytes().size() >= HeadersSize)
    {
        // A local reader, so the headers of an incomplete frame stay in the buffer and are read
        // again on the next call.
        ByteReader unread(UnreadBytes());
        PacketBody frame;
        frame.StreamDecoding(unread);
        LogWire("--------------- [Receive Packet] --  [isCompressed] {0} [Body Size] {1} "
                "[Encrypt Key] {2}",
                frame.is_compressed, frame.body_size, int(frame.encrypt_key));
        // At most 65529 bytes. A longer frame could never fit in the buffer, and the reader would
        // wait for its end forever.
        if (frame.body_size > BufferSize - PacketBody::Size)
            throw MalformedData("the frame is longer than the buffer");
        if (frame.body_size > unread.Rest().size())
        {
            LogWire("pktBody.body_size:{0} this.m_recvedBufferSize:{1}", frame.body_size,
                    unread.Rest().size());
            LogWire("Incomplete Packet - skip");
            return ClientSocketCodes::INCOMPLETE;
        }

        std::optional<Packet> taken =
            ReadBody(frame, unread.Take(frame.body_size), m_Sender, m_MaxInflatedBytes);
        // Moves on even if the frame gave no message, or the loop would read it again.
        m_Offset += PacketBody::Size + frame.body_size;
        if (taken)
        {
            packet = std::move(*taken);
            LogWire("!!!! Success Receive ");
            return CheckRecvBuffer();
        }
        engine::LogError("ERror Compress-----No data-----");
    }
    return ClientSocketCodes::NO_DATA;
}

ClientSocketCodes FrameReader::CheckRecvBuffer()
{
    if (!UnreadBytes().empty())
    {
        LogWire("Remain recvbuf - size:{0} offset:{1}", UnreadBytes().size(), m_Offset);
        return ClientSocketCodes::REMAIN;
    }
    Clear();
    return ClientSocketCodes::SUCCESS;
}
}    // namespace game::YxNetwork
