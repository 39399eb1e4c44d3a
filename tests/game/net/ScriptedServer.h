// A game server and its relay, fully controlled by the test on the test's own thread. Throws if
// expected data doesn't arrive within 20 seconds.
#pragma once

#include "game/net/socket/Socket.h"
#include "game/wire/Datagram.h"
#include "game/wire/Frame.h"

#include <netinet/tcp.h>
#include <poll.h>

namespace game::YxNetwork
{
// Nothing runs in the background: each method does its work, or waits for the game, when the test
// calls it. The calls therefore have to follow the game's actions. Accept comes after the game has
// begun to connect and before any TCP data is exchanged, and NextDatagram comes before the first
// Relay, because it finds out where the game can be reached.
class ScriptedServer
{
public:
    // All of 127.0.0.0/8 is loopback, so servers on two of its addresses can use the same relay
    // port.
    explicit ScriptedServer(std::string host, uint16_t relayPort = 0) : host(std::move(host))
    {
        // Port 0 lets the system choose a free port, so tests running side by side don't collide.
        // Bind returns the number that was chosen.
        port = Bind(m_Listener, 0);
        this->relayPort = Bind(m_Relay, relayPort);
        // With a backlog the system completes connections by itself. That lets a test connect and
        // call Accept afterwards on the same thread.
        listen(m_Listener.Number(), 4);
    }

    // --- TCP ---
    void Accept()
    {
        Await(m_Listener);
        m_Connection = Descriptor(accept4(m_Listener.Number(), nullptr, nullptr, SOCK_CLOEXEC));
        // Bytes left over from the previous connection would otherwise be taken for the start of
        // the first frame on this one.
        m_Frames.Clear();
    }
    // A connection that was accepted earlier has its own descriptor and stays open.
    void StopListening() { m_Listener = {}; }
    void Close() { m_Connection = {}; }
    void Reset()
    {
        // Lingering for zero seconds makes closing the socket send a reset instead of an orderly
        // end, and drops unsent data. The option has to be set before Close.
        const linger resetOnClose{1, 0};
        setsockopt(m_Connection.Number(), SOL_SOCKET, SO_LINGER, &resetOnClose,
                   sizeof resetOnClose);
        Close();
    }

    void SendBytes(ByteView bytes) const
    {
        // Without MSG_NOSIGNAL, sending to a game that has already hung up would raise SIGPIPE and
        // end the whole test program.
        send(m_Connection.Number(), bytes.data(), bytes.size(), MSG_NOSIGNAL);
    }
    void Send(const Packet& packet) const { SendBytes(WriteFrame(packet, Sender::Server, 1)); }

    // Returns an empty result once the game has closed the connection.
    Bytes ReadBytes() const
    {
        // Acknowledging at once keeps the game's system from holding back a small second frame
        // until a delayed acknowledgement arrives. Linux doesn't keep this mode permanently, so it
        // is requested before every read.
        const int on = 1;
        setsockopt(m_Connection.Number(), IPPROTO_TCP, TCP_QUICKACK, &on, sizeof on);
        Await(m_Connection);
        Bytes bytes(2048);
        // recv returns 0 at the end of the connection and -1 on an error such as a reset. Both
        // become an empty result; a negative size would turn into a huge one.
        bytes.resize(
            std::max<ssize_t>(0, recv(m_Connection.Number(), bytes.data(), bytes.size(), 0)));
        return bytes;
    }
    // Asks the frame reader first and reads from the socket only if no frame is complete. One read
    // may bring several frames or just part of one, so a second call can succeed without new data.
    Packet Next()
    {
        using enum ClientSocketCodes;
        Packet packet;
        for (auto code = m_Frames.Receive(packet); code != SUCCESS && code != REMAIN;
             code = m_Frames.Receive(packet))
        {
            const Bytes bytes = ReadBytes();
            if (bytes.empty())
                throw std::runtime_error("the game closed the connection");
            m_Frames.Append(bytes);
        }
        return packet;
    }

    // --- UDP ---
    bool HasDatagram() const { return IsReadable(m_Relay, 0); }
    // Also stores the sender's address in `game`, which RelayBytes uses as its destination. A
    // datagram that can't be read as the client's makes value() throw.
    Datagram NextDatagram()
    {
        Await(m_Relay);
        Bytes bytes(Datagram::MaxBytes);
        socklen_t size = sizeof game;
        bytes.resize(recvfrom(m_Relay.Number(), bytes.data(), bytes.size(), 0,
                              reinterpret_cast<sockaddr*>(&game), &size));
        std::string failure;
        return Datagram::Read(bytes, Sender::Client, failure).value();
    }
    void RelayBytes(ByteView bytes) const
    {
        sendto(m_Relay.Number(), bytes.data(), bytes.size(), 0,
               reinterpret_cast<const sockaddr*>(&game), sizeof game);
    }
    void Relay(const Datagram& datagram) const { RelayBytes(*datagram.Write(Sender::Server)); }

    const std::string host;
    uint16_t port = 0;
    uint16_t relayPort = 0;
    sockaddr_in game{};    // the sender of the last datagram

private:
    // The address is used twice: it first carries the wanted port, then getsockname overwrites it
    // with the one really bound. The port is stored in network byte order, hence ntohs.
    uint16_t Bind(const Descriptor& socket, uint16_t wanted) const
    {
        sockaddr_in address = FindAddress(host, wanted).value();
        socklen_t size = sizeof address;
        if (bind(socket.Number(), reinterpret_cast<sockaddr*>(&address), size) != 0)
            throw std::runtime_error("the port is in use");
        getsockname(socket.Number(), reinterpret_cast<sockaddr*>(&address), &size);
        return ntohs(address.sin_port);
    }
    // A waiting connection makes a listener readable, and a closed one counts as readable, too, so
    // ReadBytes wakes up and reports the end. Zero milliseconds only checks without waiting.
    static bool IsReadable(const Descriptor& socket, int milliseconds)
    {
        pollfd watched{socket.Number(), POLLIN, 0};
        return poll(&watched, 1, milliseconds) > 0;
    }
    static void Await(const Descriptor& socket)
    {
        if (!IsReadable(socket, 20'000))
            throw std::runtime_error("the game sent nothing");
    }

    Descriptor m_Listener = Descriptor::OpenSocket(SOCK_STREAM);
    Descriptor m_Relay = Descriptor::OpenSocket(SOCK_DGRAM);
    Descriptor m_Connection;
    FrameReader m_Frames{Sender::Client};
};
}    // namespace game::YxNetwork
