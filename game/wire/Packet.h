// A message between a player's client and the game server. The format of its payload isn't
// transmitted, so this file also has the rules that determine it.
#pragma once

#include "engine/base/Switch.h"
#include "game/protocol/ciphers/Bytes.h"
#include "game/wire/MessageNumbers.h"

namespace game::YxNetwork
{
// While this is on, several lines are logged for each network message, including IP addresses.
extern engine::Switch WireLogSwitch;

// Who wrote a frame or datagram. Clients and servers use slightly different formats.
enum class Sender
{
    Client,
    Server
};

DESCRIBED_ENUM(PacketType,
               Packet_Default,       // no payload
               Packet_SubID,         // payload: a sub id
               Packet_SubIdError,    // payload: a sub id and an error code
               Packet_FlatData,      // payload: the table's length and the table
               Packet_Full)          // payload: a sub id, the table's length and the table

struct Packet
{
    static constexpr int8_t NoSubId = -1;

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
    std::optional<Bytes> body;    // a schema table; read it through VerifiedTable
};

namespace PacketData
{
// Returns the format of a payload that the client receives. `receiveSize` is the frame's length
// when uncompressed, `dataSize` the length in its header. For an unknown id, logs it and returns
// Packet_Default.
PacketType GetPacketDataType(EPacket id, size_t receiveSize, size_t dataSize);

// Returns the format of a payload that the client sends. For an unknown id, logs it and returns
// Packet_Default.
PacketType GetSendPacketDataType(EPacket id, int8_t subId);
bool ComparePacketDataType(PacketType type, EPacket id, int8_t subId);
bool HasSendPacketDataType(EPacket id);
}    // namespace PacketData

namespace PacketConstant
{
// Payloads of at least this length are deflated.
inline constexpr size_t PACKET_COMPRESS_LIMIT = 100;

// Flags for a frame's options. No frame uses them.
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
