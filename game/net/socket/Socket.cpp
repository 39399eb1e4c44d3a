#include "game/net/socket/Socket.h"

#include <cstring>
#include <netdb.h>
#include <poll.h>
#include <system_error>
#include <unistd.h>

#undef NO_DATA    // of netdb.h; the sources beside this one mean a code of ours

namespace game::YxNetwork
{
std::optional<sockaddr_in> FindAddress(const std::string& host, int32_t port)
{
    addrinfo wanted{};
    wanted.ai_family = AF_INET;
    addrinfo* found = nullptr;
    if (host.empty() || !std::in_range<uint16_t>(port) ||
        getaddrinfo(host.c_str(), nullptr, &wanted, &found) != 0)
        return std::nullopt;

    sockaddr_in address;
    std::memcpy(&address, found->ai_addr, sizeof address);
    freeaddrinfo(found);
    address.sin_port = htons(uint16_t(port));
    return address;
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
    using namespace std::chrono;
    for (auto now = steady_clock::now(); now < deadline; now = steady_clock::now())
    {
        pollfd watched{m_Number, POLLOUT, 0};
        if (poll(&watched, 1, int(ceil<milliseconds>(deadline - now).count())) > 0)
            return true;
    }
    return false;
}
}    // namespace game::YxNetwork
