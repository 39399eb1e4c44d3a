/*
 * Wraps system calls for starting programs, tuning the allocator, measuring time and finding the
 * local address, and holds the callback that an EndRequestWatch installs for its lifetime.
 */
#include "engine/base/System.h"

#include <arpa/inet.h>
#include <ifaddrs.h>
#include <net/if.h>
#include <spawn.h>
#include <sys/wait.h>
#include <thread>
#include <unistd.h>

#ifdef __GLIBC__
#include <climits>
#include <malloc.h>
#endif

namespace engine
{
namespace
{
std::function<bool()> s_IsEndRequested;
}

bool StartProgram(std::vector<std::string> arguments)
{
    assert(!arguments.empty() && "name the program");
    // These point into the strings of arguments, which must stay unchanged until the program has
    // started. The list has to end with a null.
    std::vector<char*> pointers;
    for (std::string& argument : arguments)
        pointers.push_back(argument.data());
    pointers.push_back(nullptr);

    pid_t process = 0;
    if (posix_spawnp(&process, pointers.front(), nullptr, nullptr, pointers.data(), environ) != 0)
        return false;
    // Reaps the process when it ends; otherwise it would remain a zombie.
    std::thread([process] { waitpid(process, nullptr, 0); }).detach();
    return true;
}

std::chrono::nanoseconds TimeIncludingSleep()
{
#ifdef CLOCK_BOOTTIME    // Linux, where the steady clock stops during sleep
    timespec now{};
    clock_gettime(CLOCK_BOOTTIME, &now);
    return std::chrono::seconds(now.tv_sec) + std::chrono::nanoseconds(now.tv_nsec);
#else
    return std::chrono::steady_clock::now().time_since_epoch();
#endif
}

void KeepFreedMemory()
{
#ifdef __GLIBC__
    // Keeps free memory at the heap's end, grows the heap with 64 MB to spare, and takes blocks
    // below 32 MB from it rather than mapping each one separately.
    mallopt(M_TRIM_THRESHOLD, INT_MAX);
    mallopt(M_TOP_PAD, 64 << 20);
    mallopt(M_MMAP_THRESHOLD, 32 << 20);    // larger than most unpacked textures
    mallopt(M_ARENA_MAX, 1);                // lets threads reuse memory freed by others
#endif
}

void ReturnFreedMemory()
{
#ifdef __GLIBC__
    malloc_trim(0);
#endif
}

std::string GetLocalIPAddress()
{
    // Stays the result if the query fails or no interface fits.
    char text[INET_ADDRSTRLEN] = "127.0.0.1";
    ifaddrs* interfaces = nullptr;
    if (getifaddrs(&interfaces) != 0)
        return text;
    for (const ifaddrs* each = interfaces; each; each = each->ifa_next)
    {
        const bool isInUse = (each->ifa_flags & (IFF_RUNNING | IFF_LOOPBACK)) == IFF_RUNNING;
        if (!isInUse || !each->ifa_addr || each->ifa_addr->sa_family != AF_INET)
            continue;
        const auto* const address = reinterpret_cast<const sockaddr_in*>(each->ifa_addr);
        inet_ntop(AF_INET, &address->sin_addr, text, sizeof text);
        // A point-to-point address, such as a VPN's, is kept for now, but the search goes on and a
        // later ordinary one overwrites it.
        if (!(each->ifa_flags & IFF_POINTOPOINT))
            break;
    }
    freeifaddrs(interfaces);
    return text;
}

EndRequestWatch::EndRequestWatch(std::function<bool()> isAskedToEnd)
{
    assert(!s_IsEndRequested && "there is one EndRequestWatch at a time");
    s_IsEndRequested = std::move(isAskedToEnd);
}

EndRequestWatch::~EndRequestWatch()
{
    s_IsEndRequested = nullptr;
}

bool EndRequestWatch::IsEndRequested()
{
    // The first test is needed because calling an empty std::function throws.
    return s_IsEndRequested && s_IsEndRequested();
}
}    // namespace engine
