// The game server's two ports. Both functions serve a port while the loop runs, and return its
// number. They throw, with a message for the log, if the port can't be opened.
#pragma once

#include "server/net/EventLoop.h"
#include "server/net/GameConnection.h"

namespace server
{
uint16_t ListenForConnections(EventLoop& loop, const Address& address, ConnectionHandler& handler);

// A datagram to send. Each received datagram causes at most one. A game only accepts datagrams from
// the address it has contacted, and this machine may have several: its own name often resolves to
// 127.0.1.1.
struct OutgoingDatagram
{
    Address to;
    game::Bytes bytes;
    std::string fromIp{};    // empty: the address that received the datagram being answered
};
using DatagramHandler =
    std::function<std::optional<OutgoingDatagram>(const Address& from, game::ByteView)>;

uint16_t ListenForDatagrams(EventLoop& loop, const Address& address, DatagramHandler answer);
}    // namespace server
