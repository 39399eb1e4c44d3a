// The one loop, on one thread, that all sockets and timers of the server share. Whatever it calls
// runs alone and needs no lock.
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

    // The loop ends when the other side of this socket closes.
    void EndWith(int socket);

    // Calls it again and again, with the pause between that it gives each time.
    void Repeat(std::function<std::chrono::milliseconds()> call);

    // Until that socket closes, or until the program is interrupted or told to end.
    void Run();

private:
    struct State;
    std::unique_ptr<State> m_State;
};
}    // namespace server
