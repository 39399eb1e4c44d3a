/*
 * Wraps address lookup, waiting and descriptor ownership for non-blocking IPv4 sockets. Blocking
 * calls share WaitInterruptibly, which divides a long wait into short ones so that a request to
 * quit is noticed. Host names are looked up on a detached thread, and the result arrives through a
 * future that callers can poll or wait for.
 */
#include "game/net/socket/Socket.h"

#include "engine/base/System.h"

#include <arpa/inet.h>
#include <cstring>
#include <netdb.h>
#include <poll.h>
#include <system_error>
#include <thread>
#include <unistd.h>

#undef NO_DATA    // defined by netdb.h; here it is a ClientSocketCodes value

namespace game::YxNetwork
{
namespace
{
std::optional<sockaddr_in> LookUp(const std::string& name, uint16_t port)
{
    addrinfo hints{};
    hints.ai_family = AF_INET;
    addrinfo* found = nullptr;
    if (getaddrinfo(name.c_str(), nullptr, &hints, &found) != 0)
        return std::nullopt;

    sockaddr_in address;
    // The hints allow just IPv4, so the first result is a sockaddr_in. It must be copied before
    // the list is freed; the port is filled in afterwards, as no service was given to the lookup.
    std::memcpy(&address, found->ai_addr, sizeof address);
    freeaddrinfo(found);
    address.sin_port = htons(port);
    return address;
}

AddressFuture ReadyFuture(const std::optional<sockaddr_in>& address)
{
    std::promise<std::optional<sockaddr_in>> known;
    known.set_value(address);
    return known.get_future();
}
}    // namespace

bool WaitInterruptibly(Deadline deadline, const std::function<bool(int)>& waitFor)
{
    using namespace std::chrono;
    constexpr milliseconds MaxWait{50};
    for (auto now = steady_clock::now(); now < deadline; now = steady_clock::now())
    {
        // With 120 ms left, the waits are at most 50, 50 and 20 ms. Rounding up turns a remainder
        // below 1 ms into 1 rather than 0, which would make the loop spin.
        if (waitFor(int(std::min(ceil<milliseconds>(deadline - now), MaxWait).count())))
            return true;
        if (engine::EndRequestWatch::IsEndRequested())
            break;
    }
    return false;
}

AddressFuture ResolveAddressAsync(const std::string& host, int32_t port)
{
    if (host.empty() || !std::in_range<uint16_t>(port))
        return ReadyFuture(std::nullopt);
    // A dotted address needs no lookup, so its future is ready at once and no thread is started.
    if (in_addr dotted; inet_pton(AF_INET, host.c_str(), &dotted) == 1)
        return ReadyFuture(sockaddr_in{AF_INET, htons(uint16_t(port)), dotted, {}});

    // getaddrinfo can't be interrupted. If it takes too long, its thread is left running in the
    // background.
    std::packaged_task search(LookUp);
    // The future must be taken before the task moves into the thread. Unlike one from std::async,
    // it doesn't block when destroyed, so a caller can give up on a slow lookup.
    AddressFuture found = search.get_future();
    std::thread(std::move(search), host, uint16_t(port)).detach();
    return found;
}

std::optional<sockaddr_in> FindAddress(const std::string& host, int32_t port, Deadline deadline)
{
    AddressFuture found = ResolveAddressAsync(host, port);
    const auto waitFor = [&](int milliseconds) {
        return found.wait_for(std::chrono::milliseconds(milliseconds)) == std::future_status::ready;
    };
    return WaitInterruptibly(deadline, waitFor) ? found.get() : std::nullopt;
}

std::string LastSystemError()
{
    return std::system_category().message(errno);
}

bool WouldBlock()
{
    return errno == EAGAIN || errno == EINTR || errno == ENOBUFS;
}

Descriptor::~Descriptor()
{
    if (*this)
        close(m_Number);
}

Descriptor Descriptor::OpenSocket(int type)
{
    return Descriptor(socket(AF_INET, type | SOCK_NONBLOCK | SOCK_CLOEXEC, 0));
}

bool Descriptor::WaitUntilWritable(Deadline deadline) const
{
    pollfd watched{m_Number, POLLOUT, 0};
    return WaitInterruptibly(deadline,
                             [&](int milliseconds) { return poll(&watched, 1, milliseconds) > 0; });
}
}    // namespace game::YxNetwork
