// How a message travels to and from the UDP relay: a header of 8 bytes, then for most codes the
// length of a table and the table. Nothing is ciphered or compressed.
#pragma once

#include "game/wire/Packet.h"

namespace game::YxNetwork
{
struct Datagram
{
    static constexpr size_t MostBytes = 512;

    // None if that sender has no such message.
    std::optional<Bytes> Write(Sender sender) const;
    // `received` is what has come, no more. None, and why in `failure`, if it is no datagram of
    // that sender.
    static std::optional<Datagram> Read(ByteView received, Sender sender, std::string& failure);

    bool operator==(const Datagram&) const = default;

    EUDPPacket protocol_id{};
    Bytes body{};    // a table of the schema; nothing for a ping; for code 0 a second header
};
}    // namespace game::YxNetwork
