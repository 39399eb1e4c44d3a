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

// A client's TCP connection. Its methods never call the ConnectionHandler, so a handler can safely
// use them.
class GameConnection
{
public:
    virtual const std::string& Ip() const = 0;
    // The address of this server to which the client connected.
    virtual const std::string& ServerIp() const = 0;
    virtual void Send(const game::YxNetwork::Packet& packet) = 0;
    // Sends the packets already passed to Send, then disconnects. Don't use the connection after
    // this call: it destroys itself, without another call to the handler.
    virtual void Close() = 0;

protected:
    ~GameConnection() = default;
};

class ConnectionHandler
{
public:
    virtual void OnOpened(GameConnection& connection) = 0;
    virtual void OnPacket(GameConnection& connection, const game::YxNetwork::Packet& packet) = 0;
    // Called when the connection ends, except after GameConnection::Close.
    virtual void OnLost(GameConnection& connection) = 0;

protected:
    ~ConnectionHandler() = default;
};
}    // namespace server
