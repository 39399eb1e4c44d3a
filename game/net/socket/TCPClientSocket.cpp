/*
 * Sends packets as numbered frames over one TCP connection and collects received bytes into
 * packets. FinishConnecting installs the socket; ReceiveBuffer then waits on the socket's thread
 * and fills m_Reader, from which Receive takes packets. ReplaceSocket starts and ends connections,
 * so that the socket, the sequence number and the reader change together.
 */
#include "game/net/socket/TCPClientSocket.h"

#include "game/net/socket/WireLog.h"

namespace game::YxNetwork
{
bool TCPClientSocket::FinishConnecting(ConnectAttempt attempt)
{
    ReplaceSocket({});
    attempt.Wait();
    if (!attempt.Failure().empty())
    {
        engine::LogError("Can't connect to server : " + attempt.Failure());
        return false;
    }
    LogWire("Connect to server successfully.");
    ReplaceSocket(attempt.TakeSocket());
    // Counts as received data, so the silence of an earlier connection isn't carried over to this
    // one.
    m_HasReceived = true;
    return true;
}

void TCPClientSocket::Disconnect()
{
    ReplaceSocket({});
    if (DelegateOnDisconnect)
        DelegateOnDisconnect();
}

void TCPClientSocket::ReplaceSocket(Descriptor socket)
{
    const std::lock_guard lock(m_Mutex);
    // Shutting down wakes a thread that is polling this socket, which closing the descriptor alone
    // doesn't do.
    if (mSocket)
        shutdown(mSocket.Number(), SHUT_RDWR);
    mSocket = std::move(socket);
    m_sequenceNumber = 1;
    m_Reader.Clear();
}

bool TCPClientSocket::Send(const Packet& packet)
{
    // Held for the whole frame, so that frames from different threads don't mix and their numbers
    // match the order of sending.
    const std::lock_guard lock(m_Mutex);
    const std::string failure =
        mSocket ? WriteAll(WriteFrame(packet, Sender::Client, m_sequenceNumber)) : "not connected";
    if (!failure.empty())
    {
        engine::LogError("TCPClientSocket.Send() exception : " + failure);
        // Part of a frame may already be out, so nothing may follow it. Just the sending side is
        // closed; data from the server can still be read.
        if (mSocket)
            shutdown(mSocket.Number(), SHUT_WR);
        return false;
    }
    ++m_sequenceNumber;
    return true;
}

std::string TCPClientSocket::WriteAll(ByteView bytes) const
{
    const Deadline deadline = Clock::now() + m_Timeout;
    while (!bytes.empty())
    {
        // MSG_NOSIGNAL turns a broken connection into an error instead of a SIGPIPE that would end
        // the process. A write can be partial: after 600 of 1000 bytes, the loop goes on with the
        // other 400.
        const ssize_t written = send(mSocket.Number(), bytes.data(), bytes.size(), MSG_NOSIGNAL);
        if (written > 0)
            bytes = bytes.subspan(size_t(written));
        else if (written < 0 && !WouldBlock())
            return LastSystemError();
        else if (!mSocket.WaitUntilWritable(deadline))
            return "the server has stopped reading";
    }
    return {};
}

ClientSocketCodes TCPClientSocket::ReceiveBuffer(const SocketThread& thread)
{
    std::array<uint8_t, FrameReader::BufferSize> bytes;
    while (mSocket && thread.WaitUntilReadable(mSocket))
    {
        const ssize_t count = recv(mSocket.Number(), bytes.data(), m_Reader.Room(), 0);
        if (count > 0)
        {
            LogWire("<RECV BUFFER SIZE> : {0}", count);
            m_Reader.Append({bytes.data(), size_t(count)});
            m_HasReceived = true;
            return ClientSocketCodes::SUCCESS;
        }
        // The server has closed its side, which is reported as NO_DATA, like a stopped thread.
        if (count == 0)
            break;
        // A lost connection counts as an ordinary end: without a socket the loop stops and returns
        // NO_DATA.
        if (errno == ECONNRESET || errno == ETIMEDOUT)
            ReplaceSocket({});
        else if (!WouldBlock())
        {
            engine::LogError("TCPClientSocket.ReceiveBuffer() SocketException : " +
                             LastSystemError());
            return ClientSocketCodes::ERROR;
        }
    }
    return ClientSocketCodes::NO_DATA;
}

ClientSocketCodes TCPClientSocket::Receive(Packet& packet)
{
    const ClientSocketCodes code = m_Reader.Receive(packet);
    if (code == ClientSocketCodes::ERROR)
        engine::LogError("ClientSocket.Receive() exception : " + m_Reader.Failure());
    return code;
}

float TCPClientSocket::SecondsOfSilence()
{
    // Longer frames count as one second.
    constexpr Clock::duration MaxFrameTime = std::chrono::seconds(1);
    const Clock::time_point now = Clock::now();
    const Clock::duration frame = now - std::exchange(m_LastCheckTime, now);
    // Reading and clearing the flag is one step, so data that arrives meanwhile counts for the
    // next call. After silent frames of 0.5 and 30 seconds the result is 1.5, so a long pause of
    // the game doesn't look like a silent server.
    m_SilenceDuration = m_HasReceived.exchange(false)
                            ? Clock::duration(0)
                            : m_SilenceDuration + std::min(frame, MaxFrameTime);
    return std::chrono::duration<float>(m_SilenceDuration).count();
}
}    // namespace game::YxNetwork
