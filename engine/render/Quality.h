// Trades image quality for speed. The graphics device determines the default, and the settings can
// change it.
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
    int antiAliasing = 0;     // samples per pixel
    int maxAnisotropy = 1;    // samples of anisotropic filtering
    // Scales the distance at which models switch to low detail.
    float detail = 1;
    float maxParticleStep = 0.03f;        // seconds
    std::function<int()> resolution{};    // returns the height to render at; null: the window's

    // True if frames wait for a display with this refresh rate, which prevents tearing. They don't
    // wait for a display that is slower than the frame rate, as that would slow the game down.
    bool WaitsForDisplay(int refreshRate) const;
    // True if waiting for the display is enough to keep the frame rate.
    bool IsPacedByDisplay(int refreshRate) const;

    // The number of samples for anisotropic filtering, limited by the quality level.
    int Anisotropy() const
    {
        return level > 4 ? maxAnisotropy : std::min(maxAnisotropy, level > 2 ? 2 : 1);
    }

    // The best side length for a render texture that is shown at this many pixels: twice as long
    // with anti-aliasing.
    int TextureSizeFor(int pixels) const { return antiAliasing > 1 ? 2 * pixels : pixels; }

    // Changes apply from the next frame on; changes to `level` and `maxAnisotropy` only to textures
    // uploaded later.
    static Quality& Now();
    // The default quality for a graphics device, by its reported name.
    static Quality For(std::string_view device);
    // True if the processor does the rendering.
    static bool IsSoftwareRenderer(std::string_view device);
};
}    // namespace engine
