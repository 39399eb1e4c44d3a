// What the operating system does for the program, beside files and windows.
#pragma once

#include <chrono>
#include <functional>
#include <string>
#include <vector>

namespace engine
{
// Starts the program that the first argument names, without a shell, and doesn't wait for it. False
// if there is none.
bool StartProgram(std::vector<std::string> arguments);

// The device's own IPv4 address, dotted; that of the loopback without a network.
std::string GetLocalIPAddress();

// A stopwatch that runs on while the device sleeps. Its start means nothing.
std::chrono::nanoseconds SleeplessTime();

// Gives the system what the program has freed, which it would else keep for later. Takes some
// milliseconds, and the next allocations take longer.
void ReturnFreedMemory();

// Lets a wait within a frame learn that the program is to end: its window was closed, or a signal
// has come. Whoever runs the frames keeps one meanwhile. For the main thread alone.
class EndWatch
{
public:
    explicit EndWatch(std::function<bool()> isAskedToEnd);
    ~EndWatch();
    EndWatch(const EndWatch&) = delete;

    static bool IsAskedToEnd();    // never without a watch
};
}    // namespace engine
