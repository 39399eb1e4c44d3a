// What the picture may cost. Chosen by the graphics device, unless the settings say otherwise.
#pragma once

#include <algorithm>
#include <functional>
#include <string_view>

namespace engine
{
struct Quality
{
    int level = 3;    // 0 to 7
    int frameRate = 60;
    bool verticalSync = true;
    int antiAliasing = 0;                 // samples a pixel
    int sharpness = 1;                    // samples of textures that are seen at a flat angle
    float detail = 1;                     // models keep their near level this much farther away
    float longestParticleStep = 0.03f;    // seconds
    std::function<int()> resolution{};    // gives the inner picture's height; none: the window's

    // Whether frames wait for a display of this rate, which keeps them from tearing. A slower one
    // would slow the game down.
    bool WaitsForDisplay(int refreshRate) const;
    // Whether that alone keeps the frame rate.
    bool IsPacedByDisplay(int refreshRate) const;

    // As much of it as the level allows.
    int Sharpness() const { return level > 4 ? sharpness : std::min(sharpness, level > 2 ? 2 : 1); }

    // Of a texture that shows so many pixels: with smooth edges it has four samples for each.
    int SideOfTexture(int pixels) const { return antiAliasing > 1 ? 2 * pixels : pixels; }

    static Quality& Now();    // a change counts from the next frame on
    // What suits a device, by the name that it gives itself.
    static Quality For(std::string_view device);
    // Whether the processor does a graphics card's work.
    static bool IsSoftware(std::string_view device);
};
}    // namespace engine
