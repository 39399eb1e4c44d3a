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
int HighestMegahertz()
{
    std::ifstream file("/sys/devices/system/cpu/cpu0/cpufreq/cpuinfo_max_freq");
    int kilohertz = 0;
    file >> kilohertz;
    return kilohertz / 1000;
}

Device Look()
{
    Device device;
#ifdef __ANDROID__
    device.platform = Platform::Android;
#endif
    device.processors = std::max(1, static_cast<int>(std::thread::hardware_concurrency()));
    device.processorMegahertz = std::max(device.processorMegahertz, HighestMegahertz());
    device.memoryMegabytes =
        static_cast<int>(sysconf(_SC_PHYS_PAGES) / 1024 * (sysconf(_SC_PAGESIZE) / 1024));
    return device;
}
}    // namespace

Device& ThisDevice()
{
    static Device device = Look();
    return device;
}

std::string StackTrace()
{
    std::string trace;
#if __has_include(<execinfo.h>)
    void* calls[64];
    const int count = backtrace(calls, 64);
    char** const names = backtrace_symbols(calls, count);
    for (int i = 1; names && i < count; ++i)
        trace.append(names[i]) += '\n';
    std::free(names);
#endif
    return trace;
}
}    // namespace engine
