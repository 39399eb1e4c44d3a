/*
 * Connects the server's handlers to TCP and UDP sockets on the event loop. For TCP, each accepted
 * socket becomes a Connection, which cuts the incoming bytes into packets for the
 * ConnectionHandler and queues outgoing frames. For UDP, a DatagramPort passes each datagram to
 * its handler and sends the answer, if there is one. Both kinds of object are owned by their
 * pending operations, so they live until the last of those has completed.
 */
#include "server/net/GamePorts.h"

#include "engine/base/Log.h"
#include "game/wire/Datagram.h"
#include "game/wire/Frame.h"
#include "server/Limits.h"
#include "server/net/TcpAcceptor.h"

#include <boost/asio/io_context.hpp>
#include <boost/asio/ip/udp.hpp>
#include <boost/asio/steady_timer.hpp>
#include <boost/asio/write.hpp>

#undef NO_DATA    // also a macro in netdb.h

namespace server
{
namespace
{
namespace asio = boost::asio;
using asio::ip::tcp;
using asio::ip::udp;
using Error = boost::system::error_code;
using namespace game::YxNetwork;

// Stays alive while a read, a write or its timer is pending.
class Connection final : public GameConnection, public std::enable_shared_from_this<Connection>
{
public:
    // The addresses are stored now because a closed socket can no longer supply them. If the
    // client has already gone, the errors are ignored and the first read ends the connection.
    Connection(tcp::socket socket, ConnectionHandler& handler)
        : m_Socket(std::move(socket)), m_CloseTimer(m_Socket.get_executor()), m_Handler(handler)
    {
        Error ignored;
        m_Ip = m_Socket.remote_endpoint(ignored).address().to_string();
        m_ServerIp = m_Socket.local_endpoint(ignored).address().to_string();
        m_Socket.set_option(tcp::socket::send_buffer_size(Limits::MaxUnsentBytes), ignored);
    }

    // Separate from the constructor, because Read needs shared_from_this, which works only once a
    // shared_ptr owns the object. OnOpened comes first, so the handler knows the connection before
    // its first packet.
    void Begin()
    {
        m_Handler.OnOpened(*this);
        Read();
    }

    const std::string& Ip() const override { return m_Ip; }
    const std::string& ServerIp() const override { return m_ServerIp; }

    void Send(const Packet& packet) override
    {
        // After Close, or once the socket is closed, packets are dropped without using up a
        // sequence number.
        if (!m_HasHandler || !m_Socket.is_open())
            return;
        const game::Bytes frame = WriteFrame(packet, Sender::Server, m_NextSequenceNumber++);
        m_BytesToSend.insert(m_BytesToSend.end(), frame.begin(), frame.end());
        // Counts the waiting bytes, not those already being written. A client that reads too
        // slowly is disconnected; the handler hears of it later through the failed read, not from
        // within this call.
        if (m_BytesToSend.size() > Limits::MaxUnsentBytes)
            CloseSocket();
        else
            Write();
    }

    // Keeps reading for a while: closing a socket with unread data could discard the last messages
    // sent.
    void Close() override
    {
        // From now on Send does nothing, received data is discarded and End doesn't call OnLost.
        m_HasHandler = false;
        // If nothing is left to send, this shuts down the sending side at once. Otherwise the last
        // write to complete does so.
        Write();
        m_CloseTimer.expires_after(std::chrono::seconds(2));
        // Limits the wait for a client that doesn't close its side. If it does, End cancels the
        // timer, and closing the socket again has no effect.
        m_CloseTimer.async_wait([self = shared_from_this()](Error) { self->CloseSocket(); });
    }

private:
    void Read()
    {
        // While there is a handler, a read takes no more than the frame reader has room for. After
        // Close the bytes are thrown away, so the whole buffer can be used.
        m_Socket.async_read_some(
            asio::buffer(m_ReadBuffer, m_HasHandler ? m_Frames.Room() : sizeof m_ReadBuffer),
            [self = shared_from_this()](Error error, size_t count)
            {
                if (!error && self->TakeFrames(count))
                    self->Read();
                else
                    self->End();
            });
    }

    // Returns false if a frame is invalid.
    bool TakeFrames(size_t count)
    {
        if (m_HasHandler)
            m_Frames.Append({m_ReadBuffer, count});
        // One read can contain several frames or only part of one, so this continues until the
        // reader needs more bytes. The condition is checked before each frame because OnPacket may
        // call Close, after which the remaining frames must not reach the handler.
        for (Packet packet; m_HasHandler;)
            switch (m_Frames.Receive(packet))
            {
            case ClientSocketCodes::SUCCESS:
            case ClientSocketCodes::REMAIN:
                m_Handler.OnPacket(*this, packet);
                // Leaves only the switch; the loop goes on to the next frame.
                break;
            case ClientSocketCodes::NO_DATA:
            case ClientSocketCodes::INCOMPLETE:
                return true;
            case ClientSocketCodes::ERROR:
                engine::Warn("Closed a game's connection: " + m_Frames.Failure());
                return false;
            }
        return true;
    }

    // Runs one write at a time, since overlapping ones could mix their bytes. If B and C are sent
    // while A is being written, they wait in m_BytesToSend and then go out together.
    void Write()
    {
        if (!m_BytesBeingSent.empty())
            return;
        Error ignored;
        if (m_BytesToSend.empty())
        {
            // Only after Close: the client receives everything that was queued and then the end of
            // the stream.
            if (!m_HasHandler)
                m_Socket.shutdown(tcp::socket::shutdown_send, ignored);
            return;
        }
        // The write refers to this buffer until it completes, so Send must append to the other
        // one. The swap leaves that one empty.
        std::swap(m_BytesBeingSent, m_BytesToSend);
        asio::async_write(m_Socket, asio::buffer(m_BytesBeingSent),
                          [self = shared_from_this()](Error error, size_t)
                          {
                              // Must precede the call to Write, which takes a buffer with content
                              // for a write in progress.
                              self->m_BytesBeingSent.clear();
                              error ? self->CloseSocket() : self->Write();
                          });
    }

    // Makes the pending read fail, which ends the connection.
    void CloseSocket()
    {
        Error ignored;
        m_Socket.close(ignored);
    }

    // Reached once, when reading stops. The read's callback still holds the object, so it outlives
    // the call to OnLost.
    void End()
    {
        CloseSocket();
        m_CloseTimer.cancel();
        // The flag is cleared before the call, so a Send from within OnLost does nothing.
        if (std::exchange(m_HasHandler, false))
            m_Handler.OnLost(*this);
    }

    tcp::socket m_Socket;
    asio::steady_timer m_CloseTimer;
    // Must outlive the connection, which holds only a reference.
    ConnectionHandler& m_Handler;
    bool m_HasHandler = true;
    std::string m_Ip;
    std::string m_ServerIp;

    uint8_t m_ReadBuffer[2048];
    FrameReader m_Frames{Sender::Client, Limits::MaxInflatedFrameBytes};

    uint32_t m_NextSequenceNumber = 1;
    game::Bytes m_BytesBeingSent;
    game::Bytes m_BytesToSend;
};

// Wraps a datagram for sendmsg and recvmsg, with the addresses of the peer and of this machine.
class UdpMessage
{
public:
    // Refers to `peer` and `bytes` without copying them, so both must outlive the message. recvmsg
    // writes the sender to `peer`; sendmsg reads the receiver from it.
    UdpMessage(udp::endpoint& peer, std::span<uint8_t> bytes) : m_Bytes{bytes.data(), bytes.size()}
    {
        m_Message.msg_name = peer.data();
        m_Message.msg_namelen = socklen_t(peer.capacity());
        m_Message.msg_iov = &m_Bytes;
        m_Message.msg_iovlen = 1;
        m_Message.msg_control = m_ControlData;
        m_Message.msg_controllen = sizeof m_ControlData;
        // Filled in beforehand for sending, where the system reads the source address from this
        // header. recvmsg overwrites it.
        ControlHeader() = {CMSG_LEN(sizeof(in_pktinfo)), IPPROTO_IP, IP_PKTINFO};
    }
    // m_Message points to members of this object, so a copy would refer to the original's.
    UdpMessage(const UdpMessage&) = delete;

    msghdr* Message() { return &m_Message; }
    // This machine's address. When sending, 0 lets the system choose it.
    in_addr& OwnAddress()
    {
        return reinterpret_cast<in_pktinfo*>(CMSG_DATA(&ControlHeader()))->ipi_spec_dst;
    }

private:
    cmsghdr& ControlHeader() { return *reinterpret_cast<cmsghdr*>(m_ControlData); }

    iovec m_Bytes;
    // Accessed as a cmsghdr, hence the alignment. The zeros leave the choice of interface to the
    // system when sending.
    alignas(cmsghdr) uint8_t m_ControlData[CMSG_SPACE(sizeof(in_pktinfo))]{};
    msghdr m_Message{};
};

class DatagramPort : public std::enable_shared_from_this<DatagramPort>
{
public:
    DatagramPort(udp::socket socket, DatagramHandler handler)
        : m_Socket(std::move(socket)), m_DatagramHandler(std::move(handler))
    {
        Error ignored;
        // Without this, recvmsg would block the whole event loop once the queue is empty.
        m_Socket.non_blocking(true, ignored);
        // While a race is being stored, all other races' car states queue up here.
        m_Socket.set_option(udp::socket::receive_buffer_size(1024 * 1024), ignored);
        const int on = 1;
        // Makes the system attach the local address to each received datagram; AnswerDatagram
        // needs it for the reply.
        setsockopt(m_Socket.native_handle(), IPPROTO_IP, IP_PKTINFO, &on, sizeof on);
    }

    void Receive()
    {
        constexpr int MaxDatagramsInARow = 32;    // then TCP connections get a turn
        m_Socket.async_wait(udp::socket::wait_read,
                            [self = shared_from_this()](Error)
                            {
                                // Stops early when the queue is empty. Datagrams beyond the limit
                                // stay queued, and the next wait completes immediately for them.
                                for (int left = MaxDatagramsInARow;
                                     left > 0 && self->AnswerDatagram();)
                                    --left;
                                self->Receive();
                            });
    }

private:
    // Returns false if no datagram is waiting.
    bool AnswerDatagram()
    {
        udp::endpoint sender;
        uint8_t block[Datagram::MaxBytes];
        UdpMessage received(sender, block);
        const ssize_t count = recvmsg(m_Socket.native_handle(), received.Message(), 0);
        // A count of 0 is an empty datagram, which still goes to the handler.
        if (count < 0)
            return false;
        if (std::optional<OutgoingDatagram> datagram = m_DatagramHandler(
                {sender.address().to_string(), sender.port()}, {block, size_t(count)}))
            Send(*datagram, received.OwnAddress());
        return true;
    }

    // Drops datagrams that can't be sent immediately, as UDP allows.
    void Send(OutgoingDatagram& datagram, in_addr receivingAddress)
    {
        Error ignored;
        udp::endpoint receiver(asio::ip::make_address(datagram.to.ip, ignored), datagram.to.port);
        UdpMessage envelope(receiver, datagram.bytes);
        // Uses the source address that the handler names, if it is valid IPv4. Otherwise the
        // answer leaves from the address that the datagram was sent to, because a machine with
        // several addresses might pick another one, which the client wouldn't recognise.
        if (inet_pton(AF_INET, datagram.fromIp.c_str(), &envelope.OwnAddress()) != 1)
            envelope.OwnAddress() = receivingAddress;
        sendmsg(m_Socket.native_handle(), envelope.Message(), 0);
    }

    udp::socket m_Socket;
    DatagramHandler m_DatagramHandler;
};
}    // namespace

// Returns the port in use. The handler is captured by reference, so it must exist for as long as
// connections can arrive.
uint16_t ListenForConnections(EventLoop& loop, const Address& address, ConnectionHandler& handler)
{
    return AcceptConnections(loop, address.ip, address.port,
                             [&handler](tcp::socket socket) {
                                 // The shared_ptr is temporary: the read started by Begin takes
                                 // over the ownership.
                                 std::make_shared<Connection>(std::move(socket), handler)->Begin();
                             });
}

uint16_t ListenForDatagrams(EventLoop& loop, const Address& address, DatagramHandler handler)
{
    try
    {
        const udp::endpoint own(asio::ip::make_address(address.ip), address.port);
        udp::socket socket(loop.Context(), own.protocol());
        // The game that started this server may still be reserving the port, so the socket must
        // allow sharing it. A second server still can't bind it.
        socket.set_option(udp::socket::reuse_address(own.port() != 0));
        socket.bind(own);
        // Linux lets two UDP sockets share a port only if both allow it, so withdrawing the
        // permission after binding keeps later sockets out.
        socket.set_option(udp::socket::reuse_address(false));
        // Read before the socket is moved away. For a requested port of 0, this is the one that
        // the system chose.
        const uint16_t boundPort = socket.local_endpoint().port();
        std::make_shared<DatagramPort>(std::move(socket), std::move(handler))->Receive();
        return boundPort;
    }
    catch (const boost::system::system_error& error)
    {
        // An address that can't be parsed ends up here too, as make_address throws the same type.
        throw ListenError(address.ip, address.port, error.code());
    }
}
}    // namespace server
