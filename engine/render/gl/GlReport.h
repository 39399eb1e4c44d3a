// What OpenGL tells of the device that draws.
#pragma once

#include <string>

namespace engine
{
// Writes all of it down for ThisDevice and ThisGraphics, and gives the device's name.
std::string ReportGraphics();
// Whether the processor does a graphics card's work.
bool IsSoftwareDevice();
}    // namespace engine
