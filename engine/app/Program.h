// Runs the world in a window, at the right frame rate.
#pragma once

#include "engine/app/Stage.h"
#include "engine/input/Key.h"
#include "engine/object/World.h"

#include <functional>
#include <string>

namespace engine
{
struct ProgramOptions
{
    std::string title;
    int width = 1280;
    int height = 720;
    // If set, no window opens: the game runs at full speed until `pictureAt`, saves a screenshot to
    // this PNG file and ends.
    std::string picture;
    double pictureAt = 0;

    bool isOffScreen = false;     // no window and no sound
    bool isAntiAliased = true;    // anti-aliases off screen, as a good graphics card does
    bool isFast = false;          // runs frames of 1/60 s without waiting for real time
    bool hearsPlayer = true;      // if off, keys and touches in the window are ignored
    // Additional keys for game pad buttons, by button name: see WindowInput::MapPad.
    std::vector<std::pair<std::string, Key>> padKeys;
};

// Runs the world until it quits or the window is closed. `begin` sets up the world once the
// renderer is ready. Returns the exit code: 0, or 1 after logging what was missing. The stage
// outlives the world.
int RunProgram(const ProgramOptions& options, const std::function<bool(World&, Stage&)>& begin);
}    // namespace engine
