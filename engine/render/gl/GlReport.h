// Information about the graphics device.
#pragma once

#include <string>

namespace engine
{
// Fills in ThisGraphics and the graphics fields of ThisDevice, and returns the device's name.
std::string ReportGraphics();
// True if the CPU does the rendering.
bool IsSoftwareDevice();
}    // namespace engine
