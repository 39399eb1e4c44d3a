// Measures times, and shows figures that were measured outside a benchmark's loop.
#pragma once

#include <benchmark/benchmark.h>

#include <algorithm>
#include <ctime>
#include <utility>
#include <vector>

inline double MillisecondsOf(clockid_t clock)
{
    timespec time;
    clock_gettime(clock, &time);
    return double(time.tv_sec) * 1e3 + double(time.tv_nsec) * 1e-6;
}

// Runs `work`. Returns the CPU time used by this thread and by the whole process, in milliseconds.
template <class Work> std::pair<double, double> CpuMillisecondsOf(Work&& work)
{
    const double threadTimeBefore = MillisecondsOf(CLOCK_THREAD_CPUTIME_ID);
    const double processTimeBefore = MillisecondsOf(CLOCK_PROCESS_CPUTIME_ID);
    work();
    return {MillisecondsOf(CLOCK_THREAD_CPUTIME_ID) - threadTimeBefore,
            MillisecondsOf(CLOCK_PROCESS_CPUTIME_ID) - processTimeBefore};
}

inline double MedianOf(std::vector<double> values)
{
    std::ranges::sort(values);
    return values[values.size() / 2];
}

inline void Show(benchmark::State& state, double value, const char* unit)
{
    for (auto _ : state)
        ;
    state.counters["value"] = value;
    state.SetLabel(unit);
}
