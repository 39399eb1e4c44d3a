// The socket that talks to the UDP relay, and to nobody else. The main thread sends; one other
// thread receives. Start and Stop only while that one isn't running.
#pragma once

#include "game/net/socket/SocketThread.h"
#include "game/wire/Datagram.h"
#include "game/wire/Frame.h"

namespace game::YxNetwork
{
class UDPRelaySocket
{
public:
    // Takes the first of the local ports that is free. False if none is, or there is no such relay.
    bool Start(const std::string& relayServerIP, int32_t relayServerPort,
               const std::vector<uint16_t>& bindPorts);
    uint16_t LocalPort() const { return m_PortBind; }    // of the last start
    void Stop() { mSocket = {}; }

    // True also for a datagram that the system had no room for: it is lost like any other.
    bool SendTo(const Datagram& datagram);

    // Waits for one datagram. NO_DATA for a stranger's or a broken one, or when the thread is
    // stopped; ERROR only when the socket is of no more use.
    ClientSocketCodes ReceiveFrom(const SocketThread& thread, Datagram& datagram);

private:
    Descriptor mSocket;
    sockaddr_in mPeerAddress{};
    uint16_t m_PortBind = 0;
};
}    // namespace game::YxNetwork
