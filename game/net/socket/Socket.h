// System calls for the TCP and UDP sockets. Only IPv4; all sockets are non-blocking.
#pragma once

#include <chrono>
#include <functional>
#include <future>
#include <netinet/in.h>
#include <optional>
#include <string>
#include <utility>

namespace game::YxNetwork
{
// Functions with a deadline block the calling thread until they succeed, the deadline passes or the
// program is asked to quit.
using Deadline = std::chrono::steady_clock::time_point;
inline constexpr std::chrono::milliseconds DefaultTimeout{5000};

// Calls `waitFor` until it returns true, each time with the number of milliseconds that it may
// block. Returns false if the deadline passes or the program is asked to quit.
bool WaitInterruptibly(Deadline deadline, const std::function<bool(int)>& waitFor);

// The address is null if the host is unknown or the port invalid.
using AddressFuture = std::future<std::optional<sockaddr_in>>;
AddressFuture ResolveAddressAsync(const std::string& host, int32_t port);
// Waits until the host's address is found. Null if the lookup fails or takes too long.
std::optional<sockaddr_in> FindAddress(const std::string& host, int32_t port,
                                       Deadline deadline = std::chrono::steady_clock::now() +
                                                           DefaultTimeout);

std::string LastSystemError();    // this thread's last error, as text

// A socket or pipe, closed on destruction.
class Descriptor
{
public:
    Descriptor() = default;
    explicit Descriptor(int number) : m_Number(number) {}
    Descriptor(Descriptor&& other) noexcept : m_Number(std::exchange(other.m_Number, -1)) {}
    Descriptor& operator=(Descriptor other) noexcept
    {
        std::swap(m_Number, other.m_Number);
        return *this;
    }
    ~Descriptor();

    static Descriptor OpenSocket(int type);    // SOCK_STREAM or SOCK_DGRAM

    explicit operator bool() const { return m_Number >= 0; }
    int Number() const { return m_Number; }

    // Also true if the socket has failed: the next write returns the error.
    bool WaitUntilWritable(Deadline deadline) const;

private:
    int m_Number = -1;
};

// True if the last system call failed only temporarily: there was nothing to read, no room to
// write, or a signal interrupted it.
bool WouldBlock();
}    // namespace game::YxNetwork
