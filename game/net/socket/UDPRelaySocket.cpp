/*
 * Exchanges datagrams with one relay over an IPv4 UDP socket. Start looks up the relay, binds a
 * local port and keeps the relay's address, which SendTo sends to and ReceiveFrom compares with
 * the sender. The socket isn't connected to the relay, so that comparison is what keeps out
 * datagrams from other hosts.
 */
#include "game/net/socket/UDPRelaySocket.h"

#include "game/core/logs/YxLog.h"
#include "game/net/socket/WireLog.h"

namespace game::YxNetwork
{
bool UDPRelaySocket::Start(const std::string& relayServerIP, int32_t relayServerPort,
                           const std::vector<uint16_t>& bindPorts)
{
    const auto fail = [](const std::string& why)
    {
        YxLog::Nor("UDPRelaySocket.Start() exception : ", why);
        return false;
    };
    // Closes the old socket first, so after a failed Start the socket is closed and not still
    // bound for the earlier relay.
    Stop();
    const std::optional<sockaddr_in> relay = FindAddress(relayServerIP, relayServerPort);
    if (!relay)
        return fail("unknown host or invalid port");
    Descriptor socket = Descriptor::OpenSocket(SOCK_DGRAM);
    // A failed bind leaves the socket unbound, so the same socket can try the next port. With
    // ports 5000 and 5001 and 5000 taken, find_if stops at 5001.
    const auto binds = [&](uint16_t port)
    {
        const sockaddr_in own{AF_INET, htons(port), {INADDR_ANY}, {}};
        return bind(socket.Number(), reinterpret_cast<const sockaddr*>(&own), sizeof own) == 0;
    };
    const auto port = socket ? std::ranges::find_if(bindPorts, binds) : bindPorts.end();
    if (port == bindPorts.end())
        return fail(LastSystemError());

    // Reached only after a successful bind, so a failed Start leaves the previous port and relay
    // address unchanged.
    m_PortBind = *port;
    mSocket = std::move(socket);
    mPeerAddress = *relay;
    return true;
}

bool UDPRelaySocket::SendTo(const Datagram& datagram)
{
    const std::optional<Bytes> bytes = datagram.Write(Sender::Client);
    if (!bytes)
    {
        engine::LogError("UDPRelaySocket.SendTo() : failed to encode body packet");
        return false;
    }
    if (sendto(mSocket.Number(), bytes->data(), bytes->size(), 0,
               reinterpret_cast<const sockaddr*>(&mPeerAddress), sizeof mPeerAddress) < 0 &&
        !WouldBlock())
    {
        engine::WarnOnce("UDPRelaySocket.Send() exception : " + LastSystemError());
        return false;
    }
    return true;
}

ClientSocketCodes UDPRelaySocket::ReceiveFrom(const SocketThread& thread, Datagram& datagram)
{
    if (!mSocket)
    {
        engine::LogError("UDPRelaySocket.ReceiveFrom() : socket closed");
        return ClientSocketCodes::ERROR;
    }
    if (!thread.WaitUntilReadable(mSocket))
        return ClientSocketCodes::NO_DATA;

    std::array<uint8_t, Datagram::MaxBytes> bytes;
    sockaddr_in sender{};
    socklen_t size = sizeof sender;
    const ssize_t count = recvfrom(mSocket.Number(), bytes.data(), bytes.size(), 0,
                                   reinterpret_cast<sockaddr*>(&sender), &size);
    // A socket reported as readable can still have nothing to read, which isn't an error.
    if (count < 0)
        return WouldBlock() ? ClientSocketCodes::NO_DATA : ClientSocketCodes::ERROR;
    // Both addresses are in network byte order, so they compare without conversion.
    if (sender.sin_addr.s_addr != mPeerAddress.sin_addr.s_addr ||
        sender.sin_port != mPeerAddress.sin_port)
    {
        LogWire("UDPRelaySocket.ReceiveFrom() : not from the relay");
        return ClientSocketCodes::NO_DATA;
    }

    std::string failure;
    std::optional<Datagram> read =
        Datagram::Read({bytes.data(), size_t(count)}, Sender::Server, failure);
    if (!read)
    {
        engine::Warn("UDPRelaySocket.ReceiveFrom() : " + failure);
        return ClientSocketCodes::NO_DATA;
    }
    datagram = std::move(*read);
    return ClientSocketCodes::SUCCESS;
}
}    // namespace game::YxNetwork
