// The format of messages to and from the UDP relay: a header of 8 bytes and a body, which is
// usually a schema table preceded by its length. Nothing is encrypted or compressed.
#pragma once

#include "game/wire/Packet.h"

namespace game::YxNetwork
{
struct Datagram
{
    static constexpr size_t MaxBytes = 512;

    // Null if `sender` can't send this message.
    std::optional<Bytes> Write(Sender sender) const;
    // `received` is one whole datagram. Returns null if it is malformed or `sender` can't have sent
    // it; `failure` then says why.
    static std::optional<Datagram> Read(ByteView received, Sender sender, std::string& failure);

    bool operator==(const Datagram&) const = default;

    EUDPPacket protocol_id{};
    // Depends on protocol_id: empty for pings, a second header for UdpPacketHeader, otherwise a
    // schema table.
    Bytes body{};
};
}    // namespace game::YxNetwork
