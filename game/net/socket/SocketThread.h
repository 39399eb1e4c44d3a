// A thread that reads sockets. It waits through this object alone, so ending it takes no time: the
// destructor cuts the wait short and joins.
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

    // --- for the work ---
    bool IsStopped() const { return m_IsStopped; }
    void Sleep(float seconds) const;
    bool WaitUntilReadable(const Descriptor& socket) const;    // false if it was stopped

private:
    struct Pipe
    {
        Pipe();
        Descriptor out;
        Descriptor in;
    };
    bool Wait(int socket, int milliseconds) const;

    std::atomic<bool> m_IsStopped = false;
    Pipe m_Alarm;
    engine::WorkerThread m_Thread;    // last: it starts when all else is there
};
}    // namespace game::YxNetwork
