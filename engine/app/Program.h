// Runs the world in a window, or off screen.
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
    // If set, no window opens: the game runs at full speed for `screenshotTime` seconds, saves a
    // screenshot to this PNG file and ends.
    std::string screenshotFile;
    double screenshotTime = 0;

    bool isOffScreen = false;     // no window and no sound
    bool isAntiAliased = true;    // anti-aliases off-screen frames
    bool isFast = false;          // runs frames of 1/60 s without waiting for real time
    bool acceptsInput = true;     // if false, keys, touches and game pads are ignored
    // Maps game pad controls to keys, in addition to the defaults: see WindowInput::MapPad.
    std::vector<std::pair<std::string, Key>> padKeys;
};

// Runs the world until it quits or the window is closed. `begin` sets up the world once the
// renderer is ready, and returns whether that worked. Returns the exit code: 0, or 1 if there is no
// window, `begin` fails or the screenshot can't be saved. The stage outlives the world.
int RunProgram(const ProgramOptions& options, const std::function<bool(World&, Stage&)>& begin);
}    // namespace engine
