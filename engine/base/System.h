// Operating system services other than files and windows.
#pragma once

#include <chrono>
#include <functional>
#include <string>
#include <vector>

namespace engine
{
// Starts the program named by the first argument, without a shell, and doesn't wait for it. Returns
// false if it can't be started.
bool StartProgram(std::vector<std::string> arguments);

// The device's own IPv4 address in dotted form, or the loopback address if there is no network. The
// address of a VPN only counts if there is no other.
std::string GetLocalIPAddress();

// A stopwatch that keeps running while the device sleeps. Only differences are meaningful.
std::chrono::nanoseconds TimeIncludingSleep();

// Makes the allocator keep freed memory for reuse. Otherwise, the software renderer may return
// memory to the system and request it again for each draw call, which makes frames take five times
// as long.
void KeepFreedMemory();

// Returns freed memory from the allocator to the system. Takes a few milliseconds, and the next
// allocations are slower.
void ReturnFreedMemory();

// Lets code that blocks within a frame check whether the program should end, for example because
// its window was closed. Main thread only.
class EndRequestWatch
{
public:
    explicit EndRequestWatch(std::function<bool()> isAskedToEnd);
    ~EndRequestWatch();
    EndRequestWatch(const EndRequestWatch&) = delete;

    static bool IsEndRequested();    // false if there is no EndRequestWatch
};
}    // namespace engine
