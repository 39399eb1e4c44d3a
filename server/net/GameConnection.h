// Interfaces between the game server and its sockets.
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

// A client's TCP connection. Its methods never call the ConnectionHandler.
class GameConnection
{
public:
    virtual const std::string& Ip() const = 0;
    // This machine's address that the client connected to.
    virtual const std::string& ServerIp() const = 0;
    virtual void Send(const game::YxNetwork::Packet& packet) = 0;
    // Still delivers the packets that were passed to Send. Afterwards, the handler gets no more
    // calls for this connection, which may be destroyed.
    virtual void Close() = 0;

protected:
    ~GameConnection() = default;
};

class ConnectionHandler
{
public:
    virtual void OnOpened(GameConnection& connection) = 0;
    virtual void OnPacket(GameConnection& connection, const game::YxNetwork::Packet& packet) = 0;
    // The connection has ended, but not by GameConnection::Close.
    virtual void OnLost(GameConnection& connection) = 0;

protected:
    ~ConnectionHandler() = default;
};
}    // namespace server
