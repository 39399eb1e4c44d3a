// Functions that open the game server's TCP and UDP ports and return their numbers. The ports are
// served while the event loop runs. If a port can't be opened, the functions throw, with a message
// for the log.
#pragma once

#include "server/net/EventLoop.h"
#include "server/net/GameConnection.h"

namespace server
{
uint16_t ListenForConnections(EventLoop& loop, const Address& address, ConnectionHandler& handler);

// A datagram to send. Each received datagram is answered by at most one.
struct OutgoingDatagram
{
    Address to;
    game::Bytes bytes;
    // This machine's address to send the datagram from. This machine may have several, but clients
    // only accept datagrams from the address that they have contacted. If empty, the address that
    // received the datagram being answered is used.
    std::string fromIp{};
};
using DatagramHandler =
    std::function<std::optional<OutgoingDatagram>(const Address& from, game::ByteView)>;

uint16_t ListenForDatagrams(EventLoop& loop, const Address& address, DatagramHandler handler);
}    // namespace server
