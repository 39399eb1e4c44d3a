// What the operating system does for the program, beside files and windows.
#pragma once

#include <string>
#include <vector>

namespace engine
{
// Starts the program that the first argument names, without a shell, and doesn't wait for it. False
// if there is none.
bool StartProgram(std::vector<std::string> arguments);

// The device's own IPv4 address, dotted; that of the loopback without a network.
std::string GetLocalIPAddress();
}    // namespace engine
