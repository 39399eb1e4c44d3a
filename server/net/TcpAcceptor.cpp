/*
 * Opens a listening TCP port and hands each accepted socket to a callback. AcceptConnections binds
 * the port and starts a TcpAcceptor, which nobody stores: the handler of its pending accept or
 * retry holds the pointer that keeps it alive. Only one such operation is pending at a time, and
 * its handler starts the next.
 */
#include "server/net/TcpAcceptor.h"

#include "engine/base/Format.h"

#include <boost/asio/io_context.hpp>
#include <boost/asio/steady_timer.hpp>

namespace server
{
namespace
{
namespace asio = boost::asio;
using asio::ip::tcp;
using Error = boost::system::error_code;

class TcpAcceptor : public std::enable_shared_from_this<TcpAcceptor>
{
public:
    TcpAcceptor(tcp::acceptor acceptor, std::function<void(tcp::socket)> admit)
        : m_Acceptor(std::move(acceptor)),
          m_RetryTimer(m_Acceptor.get_executor()),
          m_Admit(std::move(admit))
    {
    }

    void Accept()
    {
        m_Acceptor.async_accept([self = shared_from_this()](Error error, tcp::socket socket)
                                { error ? self->Pause() : self->Admit(std::move(socket)); });
    }

private:
    void Admit(tcp::socket socket)
    {
        Error ignored;
        socket.set_option(tcp::no_delay(true), ignored);
        // The next accept starts after this returns, so a callback that blocks would hold up new
        // connections.
        m_Admit(std::move(socket));
        Accept();
    }

    // Accepting usually fails because the process has no file descriptors left. Retrying
    // immediately would keep a CPU core busy.
    void Pause()
    {
        m_RetryTimer.expires_after(std::chrono::milliseconds(100));
        m_RetryTimer.async_wait([self = shared_from_this()](Error) { self->Accept(); });
    }

    // Declared before the timer, which is constructed with the acceptor's executor.
    tcp::acceptor m_Acceptor;
    asio::steady_timer m_RetryTimer;
    std::function<void(tcp::socket)> m_Admit;
};
}    // namespace

uint16_t AcceptConnections(EventLoop& loop, const std::string& address, uint16_t port,
                           std::function<void(tcp::socket)> admit)
{
    try
    {
        // An address that can't be parsed throws the same exception type, so it also ends up as a
        // ListenError.
        tcp::acceptor acceptor(loop.Context(),
                               tcp::endpoint(asio::ip::make_address(address), port));
        // Must be read before the acceptor is moved away. For port 0, this is the number that the
        // system has chosen.
        const uint16_t boundPort = acceptor.local_endpoint().port();
        std::make_shared<TcpAcceptor>(std::move(acceptor), std::move(admit))->Accept();
        return boundPort;
    }
    catch (const boost::system::system_error& error)
    {
        throw ListenError(address, port, error.code());
    }
}

std::runtime_error ListenError(const std::string& address, uint16_t port, const Error& error)
{
    return std::runtime_error(engine::Format(
        error == asio::error::address_in_use
            ? "port {1} of {0} is in use: end the program that uses it, or set another port"
            : "can't listen on port {1} of {0}: {2}",
        address, port, error.message()));
}
}    // namespace server
