// A web server that never answers. Unlike freezing the real server, this leaves the game server
// running.
#pragma once

#include <netinet/in.h>
#include <poll.h>
#include <string>
#include <sys/socket.h>
#include <unistd.h>

// Listens but never accepts. The system completes the connections and keeps them in the queue, so
// a client can send its request and then waits.
class SilentPort
{
public:
    SilentPort()
    {
        bind(m_Socket, reinterpret_cast<const sockaddr*>(&m_Address), sizeof m_Address);
        listen(m_Socket, 8);
        socklen_t size = sizeof m_Address;
        // The address asks for port 0, so bind picks a free port. This call reads it back for
        // Address().
        getsockname(m_Socket, reinterpret_cast<sockaddr*>(&m_Address), &size);
    }
    ~SilentPort() { close(m_Socket); }
    SilentPort(const SilentPort&) = delete;

    std::string Address() const { return "127.0.0.1:" + std::to_string(ntohs(m_Address.sin_port)); }
    bool HasRequest() const
    {
        pollfd listener{m_Socket, POLLIN, 0};
        // A waiting connection makes the listener readable. The timeout of 0 returns at once.
        return poll(&listener, 1, 0) > 0;
    }

private:
    const int m_Socket = socket(AF_INET, SOCK_STREAM | SOCK_CLOEXEC, 0);
    sockaddr_in m_Address{AF_INET, 0, {htonl(INADDR_LOOPBACK)}, {}};
};
