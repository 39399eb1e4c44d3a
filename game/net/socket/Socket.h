// What the TCP and the UDP socket need of the system: IPv4, never blocking.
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
// Waits with a deadline hold the main thread. They also end when the program is asked to.
using Deadline = std::chrono::steady_clock::time_point;
inline constexpr std::chrono::milliseconds UsualPatience{5000};

// `waitFor` gets the milliseconds that it may take, and tells whether the wait is over.
bool WaitInSteps(Deadline deadline, const std::function<bool(int)>& waitFor);

// Goes on by itself. None for a host that isn't known, or a port that can't be one.
using FoundAddress = std::future<std::optional<sockaddr_in>>;
FoundAddress SearchAddress(const std::string& host, int32_t port);
std::optional<sockaddr_in> FindAddress(const std::string& host, int32_t port,
                                       Deadline deadline = std::chrono::steady_clock::now() +
                                                           UsualPatience);

std::string LastSystemError();    // of this thread, as a text

// A socket or a pipe, closed when this goes.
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

    // Also true for one that has failed: the write tells how.
    bool WaitUntilWritable(Deadline deadline) const;

private:
    int m_Number = -1;
};

// The last call found nothing to read or no room to write.
bool WouldBlock();
}    // namespace game::YxNetwork
