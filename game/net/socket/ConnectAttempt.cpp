/*
 * Looks up the host, starts a non-blocking connect and polls for its outcome, all driven by
 * repeated calls of WaitUntilOver. Each stage that fails goes through End, which fixes the result
 * and stops further work.
 */
#include "game/net/socket/ConnectAttempt.h"

#include "game/net/socket/WireLog.h"

#include <poll.h>
#include <system_error>

namespace game::YxNetwork
{
ConnectAttempt::ConnectAttempt(const std::string& host, int32_t port,
                               std::chrono::milliseconds timeout)
    : m_Address(ResolveAddressAsync(host, port)),
      m_Deadline(std::chrono::steady_clock::now() + timeout)
{
    LogWire("Connecting to server, please wait... IP {0} / Port {1}", host, port);
}

void ConnectAttempt::Wait()
{
    // False also means that the program was asked to quit, so the attempt is ended here in either
    // case and Failure has a text.
    if (!m_IsOver && !WaitInterruptibly(m_Deadline, [this](int milliseconds)
                                        { return WaitUntilOver(milliseconds); }))
        End("it doesn't answer");
}

bool ConnectAttempt::WaitUntilOver(int milliseconds)
{
    // Once get() has taken the result, valid() is false, so later calls skip the lookup and go
    // straight to the socket.
    if (!m_IsOver && m_Address.valid() &&
        m_Address.wait_for(std::chrono::milliseconds(milliseconds)) == std::future_status::ready)
    {
        const std::optional<sockaddr_in> server = m_Address.get();
        server ? StartConnecting(*server) : End("unknown host or invalid port");
    }
    if (!m_IsOver && m_Socket)
    {
        pollfd watched{m_Socket.Number(), POLLOUT, 0};
        int failure = 0;
        socklen_t size = sizeof failure;
        // The socket becomes writable on success and on failure alike; SO_ERROR tells them apart,
        // with 0 for connected.
        if (poll(&watched, 1, milliseconds) > 0)
            End(getsockopt(m_Socket.Number(), SOL_SOCKET, SO_ERROR, &failure, &size) != 0
                    ? LastSystemError()
                : failure ? std::system_category().message(failure)
                          : "");
    }
    // Callers that only poll IsOver don't go through WaitInterruptibly, so the deadline is checked
    // here too.
    if (!m_IsOver && std::chrono::steady_clock::now() >= m_Deadline)
        End("it doesn't answer");
    return m_IsOver;
}

void ConnectAttempt::StartConnecting(const sockaddr_in& server)
{
    m_Socket = Descriptor::OpenSocket(SOCK_STREAM);
    if (!m_Socket || (connect(m_Socket.Number(), reinterpret_cast<const sockaddr*>(&server),
                              sizeof server) != 0 &&
                      errno != EINPROGRESS))
        End(LastSystemError());
}

void ConnectAttempt::End(std::string failure)
{
    m_IsOver = true;
    m_Failure = std::move(failure);
    if (!m_Failure.empty())
        m_Socket = {};
}
}    // namespace game::YxNetwork
