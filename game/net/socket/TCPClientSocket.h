// A connection to a game server. The main thread connects and sends. One other thread reads, sends
// what can't wait for the next frame, and may disconnect. The main thread may only call Connect and
// Disconnect while the reading thread isn't running.
#pragma once

#include "game/net/socket/ConnectAttempt.h"
#include "game/net/socket/SocketThread.h"
#include "game/wire/Frame.h"

#include <mutex>

namespace game::YxNetwork
{
class TCPClientSocket
{
public:
    // How long a connect or write may block.
    void SetTimeout(std::chrono::milliseconds timeout) { m_Timeout = timeout; }

    // Closes any earlier connection. Returns false if the new one fails.
    bool Connect(const std::string& serverIP, int32_t serverPort)
    {
        return FinishConnecting(ConnectAttempt(serverIP, serverPort, m_Timeout));
    }
    bool FinishConnecting(ConnectAttempt attempt);    // waits until the attempt is over
    void Disconnect();

    // Sends the whole packet. Returns false on failure; after that, the connection can only
    // receive.
    bool Send(const Packet& packet);

    // Waits for more bytes. Returns NO_DATA if the connection is closed or the thread is stopped.
    ClientSocketCodes ReceiveBuffer(const SocketThread& thread);
    ClientSocketCodes Receive(Packet& packet);    // extracts one packet from the received bytes

    // Seconds since the last byte arrived or the connection was made. Call this each frame. If more
    // than a second passes between two calls, only one second is counted: the device may have
    // slept, and data may be waiting to be read.
    float SecondsOfSilence();

    // Called on the thread that disconnects; never set.
    std::function<void()> DelegateOnDisconnect;

private:
    using Clock = std::chrono::steady_clock;

    void ReplaceSocket(Descriptor socket);
    std::string WriteAll(ByteView bytes) const;    // returns the error; empty on success

    std::chrono::milliseconds m_Timeout = DefaultTimeout;
    std::mutex m_Mutex;    // lets only one thread at a time send or replace the socket
    Descriptor mSocket;
    uint32_t m_sequenceNumber = 1;
    FrameReader m_Reader{Sender::Server};

    // Set when bytes arrive or a connection is made. Reset by SecondsOfSilence.
    std::atomic<bool> m_HasReceived = false;
    Clock::time_point m_LastCheckTime = Clock::now();
    Clock::duration m_SilenceDuration{};
};
}    // namespace game::YxNetwork
