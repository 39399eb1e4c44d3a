// A thread that reads sockets. The destructor interrupts Sleep and WaitUntilReadable, and waits for
// the thread to end.
#pragma once

#include "engine/base/WorkerThread.h"
#include "game/net/socket/Socket.h"

namespace game::YxNetwork
{
class SocketThread
{
public:
    explicit SocketThread(std::function<void(const SocketThread&)> work);
    ~SocketThread();

    // --- for the thread's own function ---
    bool IsStopped() const { return m_IsStopped; }
    void Sleep(float seconds) const;
    bool WaitUntilReadable(const Descriptor& socket) const;    // false if the thread was stopped

private:
    struct Pipe
    {
        Pipe();
        Descriptor readEnd;
        Descriptor writeEnd;
    };
    bool Wait(int socket, int milliseconds) const;

    std::atomic<bool> m_IsStopped = false;
    Pipe m_WakePipe;
    engine::WorkerThread m_Thread;    // last, so that it starts once the other members exist
};
}    // namespace game::YxNetwork
