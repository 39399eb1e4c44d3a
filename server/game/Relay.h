// Tells games the address under which they are seen, and passes their cars' states on. Where a
// state goes is decided by what the server knows, never by an address in the datagram.
#pragma once

#include "server/game/Visitor.h"
#include "server/net/GamePorts.h"

#include <bitset>
#include <map>

namespace server
{
class Relay
{
public:
    std::optional<Letter> Answer(const Address& from, ByteView bytes);

    // Only the addresses of hosts with a connection are remembered: strangers cost no memory.
    void Expect(const Visitor& visitor);
    void Forget(const Visitor& visitor);

    // False unless that port of his host has been seen, and is nobody else's.
    bool Bind(Visitor& visitor, int32_t port);

private:
    struct Host
    {
        int connections = 0;
        std::bitset<65536> seenPorts;
    };

    std::optional<Letter> Greet(const Address& from, ByteView table);
    std::optional<Letter> PassOn(const Address& from, ByteView table) const;

    std::map<std::string, Host> m_Hosts;
    std::map<Address, const Visitor*> m_Owners;
};
}    // namespace server
