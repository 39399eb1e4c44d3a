// A non-blocking attempt to open a TCP connection. Call IsOver until it returns true, or call Wait.
#pragma once

#include "game/net/socket/Socket.h"

namespace game::YxNetwork
{
class ConnectAttempt
{
public:
    ConnectAttempt(const std::string& host, int32_t port,
                   std::chrono::milliseconds timeout = DefaultTimeout);

    bool IsOver() { return WaitUntilOver(0); }    // true once connected or failed
    void Wait();

    // Only valid once IsOver is true.
    const std::string& Failure() const { return m_Failure; }    // empty if connected
    Descriptor TakeSocket() { return std::move(m_Socket); }

private:
    bool WaitUntilOver(int milliseconds);
    void StartConnecting(const sockaddr_in& server);
    void End(std::string failure);

    AddressFuture m_Address;
    Deadline m_Deadline;
    Descriptor m_Socket;
    std::string m_Failure;
    bool m_IsOver = false;
};
}    // namespace game::YxNetwork
