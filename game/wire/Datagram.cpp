/*
 * Converts relay messages to and from single UDP datagrams. BodyKindOf maps a message id and its
 * sender to a body format, and both directions use it, so writer and reader agree on who may send
 * what. Datagram::Write builds the body first because the header holds the total size.
 * Datagram::Read leaves the parsing to ReadDatagram, whose helpers throw MalformedData, and turns
 * that into a null result with a reason.
 */
#include "game/wire/Datagram.h"

#include "game/wire/ByteStream.h"

namespace game::YxNetwork
{
namespace
{
struct UdpPacketHeader
{
    // 2 + 4 + 2 bytes. The fields are streamed one at a time because the struct in memory would
    // have padding before sequence_number.
    static constexpr size_t Size = 8;
    // If a datagram has no body, relays may send this as data_size instead of 8.
    static constexpr uint16_t SizeWithoutBody = 4;

    void StreamEncoding(ByteWriter& to) const { to.Write(data_size, sequence_number, protocol_id); }
    void StreamDecoding(ByteReader& from)
    {
        from.ReadInto(data_size, sequence_number, protocol_id);
    }

    uint16_t data_size = 0;    // including this header
    uint32_t sequence_number = 0;
    EUDPPacket protocol_id{};
};

enum class UdpBody
{
    Unknown,
    Header,
    Ping,
    FlatData
};

UdpBody BodyKindOf(EUDPPacket code, Sender sender)
{
    // Gives the body format only if the message travels in its proper direction. A ping request
    // from a server, for instance, is Unknown.
    const auto from = [&](Sender only, UdpBody body)
    { return sender == only ? body : UdpBody::Unknown; };
    switch (code)
    {
    case EUDPPacket::UdpPacketHeader:
        return UdpBody::Header;
    case EUDPPacket::PKTUDP_PING_RQ:
        return from(Sender::Client, UdpBody::Ping);
    case EUDPPacket::PKTUDP_PING_AK:
        return from(Sender::Server, UdpBody::Ping);
    case EUDPPacket::PKTUDP_CONNECT_RQ:
    case EUDPPacket::PKTUDP_SERVER_RELAY_RQ:
        return from(Sender::Client, UdpBody::FlatData);
    case EUDPPacket::PKTUDP_CONNECT_AK:
    case EUDPPacket::PKTUDP_SERVER_RELAY_NT:
        return from(Sender::Server, UdpBody::FlatData);
    default:
        return UdpBody::Unknown;
    }
}

ByteView ReadUdpBody(ByteReader body, UdpBody kind)
{
    switch (kind)
    {
    case UdpBody::Header:
        return body.Take(UdpPacketHeader::Size);
    case UdpBody::Ping:
        return {};
    case UdpBody::FlatData:
        // Only the low 32 bits of the 64-bit length count. Take throws if the table is cut short,
        // and bytes after the table are ignored.
        return body.Take(uint32_t(body.Read<uint64_t>()));
    default:
        throw MalformedData("failed to decode body packet");
    }
}

Datagram ReadDatagram(ByteView received, Sender sender)
{
    if (received.size() < UdpPacketHeader::Size)
        throw MalformedData("not enough received packet size " + std::to_string(received.size()));
    ByteReader reader(received);
    UdpPacketHeader header;
    header.StreamDecoding(reader);
    // Has to come before the range check, which would reject 4 as smaller than the header.
    if (header.data_size == UdpPacketHeader::SizeWithoutBody)
        return {header.protocol_id};
    // The lower bound also keeps the subtraction below from wrapping around. A data_size smaller
    // than the datagram is accepted, and the bytes beyond it are ignored.
    if (header.data_size < UdpPacketHeader::Size ||
        header.data_size > std::min(received.size(), Datagram::MaxBytes))
        throw MalformedData("invalid body packet size " + std::to_string(header.data_size));

    const ByteView body =
        ReadUdpBody(ByteReader(reader.Take(header.data_size - UdpPacketHeader::Size)),
                    BodyKindOf(header.protocol_id, sender));
    return {header.protocol_id, Bytes(body.begin(), body.end())};
}
}    // namespace

std::optional<Bytes> Datagram::Write(Sender sender) const
{
    const UdpBody kind = BodyKindOf(protocol_id, sender);
    if (kind == UdpBody::Unknown ||
        (kind == UdpBody::Header && body.size() != UdpPacketHeader::Size))
        return std::nullopt;

    ByteWriter written;
    if (kind == UdpBody::FlatData)
        written.Write(uint64_t(body.size()));
    if (kind != UdpBody::Ping)
        written.Append(body);

    ByteWriter datagram;
    // A table of 20 bytes gives a data_size of 8 + 8 + 20 = 36, a ping just 8. The sequence number
    // is always 0.
    UdpPacketHeader{uint16_t(UdpPacketHeader::Size + written.bytes.size()), 0, protocol_id}
        .StreamEncoding(datagram);
    datagram.Append(written.bytes);
    return std::move(datagram.bytes);
}

std::optional<Datagram> Datagram::Read(ByteView received, Sender sender, std::string& failure)
{
    try
    {
        return ReadDatagram(received, sender);
    }
    catch (const MalformedData& bad)
    {
        // Set only on failure; after a success, `failure` keeps its old content.
        failure = bad.what();
        return std::nullopt;
    }
}
}    // namespace game::YxNetwork
