// What only a report about the machine tells; Device has the rest.
#pragma once

#include <filesystem>
#include <optional>
#include <string>

namespace engine
{
// Of what draws. Until there is a picture, the least that OpenGL ES 3 promises.
struct GraphicsLimits
{
    int largestTexture = 2048;    // pixels
    int largestCubeMap = 2048;
    int renderTargets = 4;
    bool hasCubeMapArrays = false;
};

// The renderer fills it in.
GraphicsLimits& ThisGraphics();

struct Battery
{
    std::string percent;
    std::string status;    // in the system's word, such as "Charging"
};

// None where the system knows of no battery.
std::optional<Battery>
FindBattery(const std::filesystem::path& supplies = "/sys/class/power_supply");
}    // namespace engine
