// The two ports of the game server. Each is served for as long as the loop runs, and gives the
// number that it listens on. They throw, with a line for the log, if they can't.
#pragma once

#include "server/net/EventLoop.h"
#include "server/net/Line.h"

namespace server
{
// A game that lets more than this wait, beyond what the system holds for it, is dropped.
inline constexpr size_t MostUnsentBytes = 64 * 1024;

uint16_t ListenForLines(EventLoop& loop, const Address& address, LineKeeper& keeper);

// Each datagram causes at most one other.
struct Letter
{
    Address to;
    game::Bytes bytes;
};
using DatagramHandler = std::function<std::optional<Letter>(const Address& from, game::ByteView)>;

uint16_t ListenForDatagrams(EventLoop& loop, const Address& address, DatagramHandler answer);
}    // namespace server
