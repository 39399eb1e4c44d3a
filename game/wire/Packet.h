// One message between game and game server, and the rules that tell the form of its payload: the
// frame doesn't say it.
#pragma once

#include "engine/base/Switch.h"
#include "game/protocol/ciphers/Bytes.h"
#include "game/wire/MessageNumbers.h"

namespace game::YxNetwork
{
// "wire": several lines for each message, and addresses.
extern engine::Switch ShowWire;

// Who has written a frame or a datagram. The two write them a little differently.
enum class Sender
{
    Client,
    Server
};

DESCRIBED_ENUM(PacketType,
               Packet_Default,       // nothing
               Packet_SubID,         // sub id
               Packet_SubIdError,    // sub id, error code
               Packet_FlatData,      // length, table
               Packet_Full)          // sub id, length, table

struct Packet
{
    static constexpr int8_t NoSubId = -1;

    // Each with a table, or without.
    Packet() = default;
    Packet(EPacket id, std::optional<Bytes> table = std::nullopt);
    Packet(ERoomCommand command, std::optional<Bytes> table = std::nullopt);
    Packet(ETimeAttackModeCommand command, std::optional<Bytes> table = std::nullopt);

    ByteView Table() const { return body ? ByteView(*body) : ByteView(); }
    bool operator==(const Packet&) const = default;

    EPacket protocol_id = EPacket::PKT_PROTOCOL_DEFAULT;
    PacketType packet_type = PacketType::Packet_Default;
    int8_t sub_id = NoSubId;
    int8_t error_code = 0;
    std::optional<Bytes> body;    // a table of the schema; read it through Verified
};

namespace PacketData
{
// Of a payload that the game receives. `receiveSize` is the frame's length without compression,
// `dataSize` the one in its header. An id without a kind gets a line, and Packet_Default.
PacketType GetPacketDataType(EPacket id, size_t receiveSize, size_t dataSize);

// Of a payload that the game sends; the same for an id without a kind.
PacketType GetSendPacketDataType(EPacket id, int8_t subId);
bool ComparePacketDataType(PacketType type, EPacket id, int8_t subId);
bool HasSendPacketDataType(EPacket id);
}    // namespace PacketData

namespace PacketConstant
{
inline constexpr size_t PACKET_COMPRESS_LIMIT = 100;    // payloads from this length on are deflated

// Bits of a frame's options. No frame carries any so far.
inline constexpr uint16_t PACKET_OPTION_NONE = 0;
inline constexpr uint16_t PACKET_OPTION_DATA_CRC = 1;
inline constexpr uint16_t PACKET_OPTION_COMPRESS = 2;
inline constexpr uint16_t PACKET_OPTION_ENCRYPTION = 4;

constexpr bool IsDataCRC(uint32_t option)
{
    return option & PACKET_OPTION_DATA_CRC;
}
constexpr bool IsCompress(uint32_t option)
{
    return option & PACKET_OPTION_COMPRESS;
}
constexpr bool IsEncrypt(uint32_t option)
{
    return option & PACKET_OPTION_ENCRYPTION;
}
}    // namespace PacketConstant
}    // namespace game::YxNetwork
