/*
 * Decides whether the display paces the frames, and picks default settings by searching the
 * device's reported name for known words.
 */
#include "engine/render/Quality.h"

namespace engine
{
bool Quality::WaitsForDisplay(int refreshRate) const
{
    return verticalSync && refreshRate >= frameRate - 1;    // 59.94 Hz is reported as 59
}

bool Quality::IsPacedByDisplay(int refreshRate) const
{
    // At 60 frames per second, displays of 59 to 61 Hz set the pace. A 144 Hz display is waited
    // for too, but would let too many frames through.
    return WaitsForDisplay(refreshRate) && refreshRate <= frameRate + 1;
}

Quality& Quality::Now()
{
    static Quality now;
    return now;
}

static bool HasOneOf(std::string_view device, std::initializer_list<std::string_view> names)
{
    // A name may be anywhere in the device's name, but upper and lower case must match.
    return std::ranges::any_of(names, [&](std::string_view name)
                               { return device.find(name) != device.npos; });
}

bool Quality::IsSoftwareRenderer(std::string_view device)
{
    return HasOneOf(device, {"llvmpipe", "softpipe", "SwiftShader", "Software", "Basic Render"});
}

Quality Quality::For(std::string_view device)
{
    Quality quality;
    // Tested first, so that a software renderer keeps the low defaults even if its name also
    // contains one of the words below.
    if (IsSoftwareRenderer(device))
        return quality;
    if (HasOneOf(device, {"Mali", "Immortalis", "Adreno", "Xclipse", "Maleoon", "PowerVR", "Apple",
                          "V3D", "Vivante"}))    // phones and single-board computers
    {
        quality.level = 4;
        quality.detail = 1.5f;
        return quality;
    }
    quality.level = 6;
    quality.detail = 3;
    quality.antiAliasing = 4;
    quality.maxAnisotropy = 8;
    return quality;
}
}    // namespace engine
