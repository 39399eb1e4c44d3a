// Further details of the machine, for reports. The most important ones are in engine/base/Device.h.
#pragma once

#include <filesystem>
#include <optional>
#include <string>

namespace engine
{
// Limits of the graphics driver. Until the renderer has started, these are the minimums that OpenGL
// ES 3 guarantees.
struct GraphicsLimits
{
    int largestTexture = 2048;    // pixels
    int largestCubeMap = 2048;
    int maxRenderTargets = 4;
    bool hasCubeMapArrays = false;
};

// Filled in by the renderer.
GraphicsLimits& ThisGraphics();

struct Battery
{
    std::string percent;
    std::string status;    // as the system calls it, such as "Charging"
};

// Null if the system reports no battery.
std::optional<Battery>
FindBattery(const std::filesystem::path& supplies = "/sys/class/power_supply");
}    // namespace engine
