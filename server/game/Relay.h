// Tells clients their public address, and forwards their car states. The server's own data
// determines where a state is sent, never an address in the datagram.
#pragma once

#include "server/game/Client.h"
#include "server/net/GamePorts.h"

#include <bitset>
#include <map>

namespace server
{
class Relay
{
public:
    std::optional<OutgoingDatagram> Answer(const Address& from, ByteView bytes);

    // Registers a client's connection. The relay only remembers the ports of IP addresses with a
    // connection, so strangers use no memory.
    void AddConnection(const Client& client);
    void RemoveConnection(const Client& client);

    // Binds the client to this UDP port of its IP address. Returns false if the relay hasn't
    // received a connection request from that port, or if another client uses it.
    bool Bind(Client& client, int32_t port);

private:
    struct Host
    {
        int connections = 0;
        std::bitset<65536> seenPorts;
    };

    std::optional<OutgoingDatagram> AnswerConnect(const Address& from, ByteView table);
    std::optional<OutgoingDatagram> ForwardState(const Address& from, ByteView table) const;

    std::map<std::string, Host> m_HostsByIp;
    std::map<Address, const Client*> m_Owners;
};
}    // namespace server
