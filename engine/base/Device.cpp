/*
 * Detects the machine's hardware and prints call stacks. ThisDevice runs the detection on first
 * use and then returns the same object, which callers can change.
 */
#include "engine/base/Device.h"

#include "engine/base/Text.h"

#include <algorithm>
#include <fstream>
#include <thread>
#include <unistd.h>

#if __has_include(<execinfo.h>)
#include <execinfo.h>
#endif

namespace engine
{
namespace
{
// The clock rate of the fastest core, because the first cores of a phone are often slow. 0 if
// unknown.
int MaxMegahertz(int processorCount)
{
    int highest = 0;
    for (int processor = 0; processor < processorCount; ++processor)
    {
        std::ifstream file("/sys/devices/system/cpu/cpu" + std::to_string(processor) +
                           "/cpufreq/cpuinfo_max_freq");
        int kilohertz = 0;
        file >> kilohertz;
        // An unreadable file counts as 0, so it can't win. 2400000 kHz become 2400 MHz.
        highest = std::max(highest, kilohertz / 1000);
    }
    return highest;
}

Device DetectDevice()
{
    Device device;
#ifdef __ANDROID__
    device.platform = Platform::Android;
#endif
    // The standard library returns 0 if it can't tell.
    device.processorCount = std::max(1, static_cast<int>(std::thread::hardware_concurrency()));
    if (const int megahertz = MaxMegahertz(device.processorCount))
        device.processorMegahertz = megahertz;
    // Dividing first keeps the numbers small: 2097152 pages of 4096 bytes give 2048 * 4 = 8192.
    device.memoryMegabytes =
        static_cast<int>(sysconf(_SC_PHYS_PAGES) / 1024 * (sysconf(_SC_PAGESIZE) / 1024));
    return device;
}
}    // namespace

Device& ThisDevice()
{
    static Device device = DetectDevice();
    return device;
}

std::string StackTrace()
{
    std::string trace;
#if __has_include(<execinfo.h>)
    void* calls[64];
    const int count = backtrace(calls, 64);
    char** const names = backtrace_symbols(calls, count);
    // Entry 0 is StackTrace itself. `names` is null if memory ran out.
    for (int i = 1; names && i < count; ++i)
        trace.append(names[i]) += '\n';
    // All names share one allocation with the array, so they aren't freed singly.
    std::free(names);
#endif
    return trace;
}
}    // namespace engine
