// The format of messages to and from the UDP relay: a header of 8 bytes, then for most codes a
// table's length and the table. Nothing is encrypted or compressed.
#pragma once

#include "game/wire/Packet.h"

namespace game::YxNetwork
{
struct Datagram
{
    static constexpr size_t MostBytes = 512;

    // Null if this sender has no such message.
    std::optional<Bytes> Write(Sender sender) const;
    // `received` is exactly what was received. Null if it isn't a valid datagram from that sender;
    // `failure` then says why.
    static std::optional<Datagram> Read(ByteView received, Sender sender, std::string& failure);

    bool operator==(const Datagram&) const = default;

    EUDPPacket protocol_id{};
    Bytes body{};    // a schema table; empty for a ping; for code 0 a second header
};
}    // namespace game::YxNetwork
