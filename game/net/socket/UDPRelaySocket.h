// The socket for the UDP relay. The main thread sends, and one other thread receives. Only call
// Start and Stop while the receiving thread isn't running.
#pragma once

#include "game/net/socket/SocketThread.h"
#include "game/wire/Datagram.h"
#include "game/wire/Frame.h"

namespace game::YxNetwork
{
class UDPRelaySocket
{
public:
    // Binds the first free port of `bindPorts`. Returns false if none is free or the relay's
    // address is unknown.
    bool Start(const std::string& relayServerIP, int32_t relayServerPort,
               const std::vector<uint16_t>& bindPorts);
    uint16_t LocalPort() const { return m_PortBind; }    // bound by the last successful Start
    void Stop() { mSocket = {}; }

    // Also returns true if the system had no room for the datagram, since UDP may lose datagrams
    // anyway.
    bool SendTo(const Datagram& datagram);

    // Waits for one datagram. Returns NO_DATA if it is invalid or not from the relay, or if the
    // thread is stopped; ERROR only if the socket has become unusable.
    ClientSocketCodes ReceiveFrom(const SocketThread& thread, Datagram& datagram);

private:
    Descriptor mSocket;
    sockaddr_in mPeerAddress{};
    uint16_t m_PortBind = 0;
};
}    // namespace game::YxNetwork
