// The two ports of the game server. Each is served for as long as the loop runs, and gives the
// number that it listens on. They throw, with a line for the log, if they can't.
#pragma once

#include "server/net/EventLoop.h"
#include "server/net/Line.h"

namespace server
{
uint16_t ListenForLines(EventLoop& loop, const Address& address, LineKeeper& keeper);

// Each datagram causes at most one other. A game takes only what comes from the address that it has
// called, and this machine may have several: its own name often stands for 127.0.1.1.
struct Letter
{
    Address to;
    game::Bytes bytes;
    std::string fromIp{};    // empty: the one that the causing datagram has come to
};
using DatagramHandler = std::function<std::optional<Letter>(const Address& from, game::ByteView)>;

uint16_t ListenForDatagrams(EventLoop& loop, const Address& address, DatagramHandler answer);
}    // namespace server
