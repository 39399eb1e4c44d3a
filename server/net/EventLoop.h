// The event loop for all of the server's sockets and timers. It runs on one thread, so callbacks
// need no locks.
#pragma once

#include <chrono>
#include <functional>
#include <memory>

namespace boost::asio
{
class io_context;
}

namespace server
{
class EventLoop
{
public:
    EventLoop();
    ~EventLoop();

    boost::asio::io_context& Context();

    // Stops the loop when the other end of this socket is closed.
    void StopWhenClosed(int socket);

    // Calls `call` repeatedly. Its result is the pause before the next call.
    void Repeat(std::function<std::chrono::milliseconds()> call);

    // Runs until the socket of StopWhenClosed is closed, or the program is interrupted or
    // terminated.
    void Run();

private:
    struct State;
    std::unique_ptr<State> m_State;
};
}    // namespace server
