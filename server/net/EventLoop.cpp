#include "server/net/EventLoop.h"

#include <boost/asio/io_context.hpp>
#include <boost/asio/posix/stream_descriptor.hpp>
#include <boost/asio/signal_set.hpp>
#include <boost/asio/steady_timer.hpp>

namespace server
{
namespace asio = boost::asio;

struct EventLoop::State
{
    asio::io_context context{1};
    asio::signal_set signals{context, SIGINT, SIGTERM};
    asio::posix::stream_descriptor watchedSocket{context};
};

EventLoop::EventLoop() : m_State(std::make_unique<State>())
{
    m_State->signals.async_wait([this](auto, int) { Context().stop(); });
}

EventLoop::~EventLoop() = default;

asio::io_context& EventLoop::Context()
{
    return m_State->context;
}

void EventLoop::StopWhenClosed(int socket)
{
    // Watches a duplicate of the socket. The original must stay open until the process exits,
    // because closing it tells the game that the server has ended.
    m_State->watchedSocket.assign(dup(socket));
    m_State->watchedSocket.async_wait(asio::posix::descriptor_base::wait_read,
                                      [this](auto) { Context().stop(); });
}

void EventLoop::Repeat(std::function<std::chrono::milliseconds()> call)
{
    const auto timer = std::make_shared<asio::steady_timer>(Context(), call());
    timer->async_wait([this, timer, call = std::move(call)](auto) mutable
                      { Repeat(std::move(call)); });
}

void EventLoop::Run()
{
    Context().run();
}
}    // namespace server
