// One connection to a game server. The main thread connects and sends; one other thread reads,
// sends what can't wait for a frame, and may disconnect. Connect and Disconnect from the main
// thread only while that one isn't running.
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
    // How long a connect or a write may hold up its caller.
    void SetPatience(std::chrono::milliseconds patience) { m_Patience = patience; }

    // Ends an older connection. False if there is no new one.
    bool Connect(const std::string& serverIP, int32_t serverPort)
    {
        return Take(ConnectAttempt(serverIP, serverPort, m_Patience));
    }
    bool Take(ConnectAttempt attempt);    // waits for its end, if need be
    void Disconnect();

    // The whole frame, or false; half a frame ends the connection.
    bool Send(const Packet& packet);

    // Waits for more bytes. NO_DATA when the connection is closed or the thread is stopped.
    ClientSocketCodes ReceiveBuffer(const SocketThread& thread);
    ClientSocketCodes Receive(Packet& packet);    // one frame of those bytes

    // Since the last byte, or the connect. Asked each frame: where the game stood still in between,
    // because the device slept or was overloaded, what has come meanwhile is yet to be read.
    float SecondsOfSilence();

    std::function<void()> DelegateOnDisconnect;    // on the thread that disconnects

private:
    using Clock = std::chrono::steady_clock;

    void Use(Descriptor socket);
    std::string WriteAll(ByteView bytes) const;    // why not; empty if it is done

    std::chrono::milliseconds m_Patience = UsualPatience;
    std::mutex m_Mutex;    // keeps the reader from closing the socket under a send
    Descriptor mSocket;
    uint32_t m_sequenceNumber = 1;
    FrameReader m_Reader{Sender::Server};

    std::atomic<bool> m_HasHeard = false;    // since it was last asked for the silence
    Clock::time_point m_LastAsked = Clock::now();
    Clock::duration m_Silence{};
};
}    // namespace game::YxNetwork
