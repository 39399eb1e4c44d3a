/*
 * Runs a function on a thread whose waits can be cut short. Each wait polls a pipe beside the
 * socket, and the destructor sets the stop flag and writes to that pipe.
 */
#include "game/net/socket/SocketThread.h"

#include <fcntl.h>
#include <poll.h>
#include <system_error>
#include <unistd.h>

namespace game::YxNetwork
{
SocketThread::Pipe::Pipe()
{
    int ends[2];
    if (pipe2(ends, O_CLOEXEC) != 0)
        throw std::system_error(errno, std::system_category(),
                                "can't create a pipe for a socket's thread");
    readEnd = Descriptor(ends[0]);
    writeEnd = Descriptor(ends[1]);
}

SocketThread::SocketThread(std::function<void(const SocketThread&)> work)
    : m_Thread([this, work = std::move(work)] { work(*this); })
{
}

SocketThread::~SocketThread()
{
    m_IsStopped = true;
    // The flag must be set before this write, so that the woken thread sees it. The byte is never
    // read, so later waits return at once too.
    [[maybe_unused]] const ssize_t written = write(m_WakePipe.writeEnd.Number(), "!", 1);
}

void SocketThread::Sleep(float seconds) const
{
    // poll ignores a descriptor of -1, leaving the pipe and the timeout. The minimum of 1 ms also
    // prevents a negative timeout, which would wait forever.
    Wait(-1, std::max(1, int(seconds * 1000)));
}

bool SocketThread::WaitUntilReadable(const Descriptor& socket) const
{
    constexpr int NoTimeout = -1;
    while (!IsStopped())
        if (Wait(socket.Number(), NoTimeout))
            return !IsStopped();
    return false;
}

bool SocketThread::Wait(int socket, int milliseconds) const
{
    pollfd watched[] = {{socket, POLLIN, 0}, {m_WakePipe.readEnd.Number(), POLLIN, 0}};
    return poll(watched, std::size(watched), milliseconds) > 0;
}
}    // namespace game::YxNetwork
