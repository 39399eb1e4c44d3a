// CPU time and memory of this or another process.
#pragma once

#include "engine/base/Format.h"

#include <ctime>
#include <fstream>

inline double CpuSecondsOf(int process)
{
    clockid_t clock;
    timespec time{};
    if (clock_getcpuclockid(process, &clock) == 0)
        clock_gettime(clock, &time);
    return double(time.tv_sec) + double(time.tv_nsec) / 1e9;
}

// `which` is a name from /proc: "VmRSS" for the current size, "VmHWM" for the peak.
inline double MegabytesOf(int process, const std::string& which)
{
    std::ifstream status(engine::Format("/proc/{0}/status", process));
    std::string word;
    while (status >> word && word != which + ":")
    {
    }
    double kilobytes = 0;
    status >> kilobytes;
    return kilobytes / 1024;
}
