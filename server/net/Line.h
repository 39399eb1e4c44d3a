// What the game server knows of sockets.
#pragma once

#include "game/wire/Packet.h"

namespace server
{
struct Address
{
    std::string ip;
    uint16_t port = 0;

    auto operator<=>(const Address&) const = default;
};

// A game's TCP connection. None of these calls back.
class Line
{
public:
    virtual const std::string& Ip() const = 0;
    virtual const std::string& ServerIp() const = 0;    // the one of ours that the game has called
    virtual void Send(const game::YxNetwork::Packet& packet) = 0;
    // What was sent still goes out. Nothing more is told of the line, and it may be gone.
    virtual void Close() = 0;

protected:
    ~Line() = default;
};

class LineKeeper
{
public:
    virtual void OnOpened(Line& line) = 0;
    virtual void OnPacket(Line& line, const game::YxNetwork::Packet& packet) = 0;
    // Closed by the game, broken, or not read any more.
    virtual void OnLost(Line& line) = 0;

protected:
    ~LineKeeper() = default;
};
}    // namespace server
