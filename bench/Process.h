// What another program, or this one, takes of the machine.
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

// By the name of /proc: "VmRSS" is what it holds now, "VmHWM" the most that it has ever held.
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
