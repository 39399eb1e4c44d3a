// The program around the world: its window and its pace.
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
    // Not empty: no window opens; the game runs as fast as it can until this second, its picture
    // is stored in this PNG, and the program ends.
    std::string picture;
    double pictureAt = 0;

    bool isOffScreen = false;    // no window and no sound
    bool isSmooth = true;        // off screen edges are as smooth as on a good graphics card
    bool isFast = false;         // frames of 1/60 s, one after the other, whatever the time
    bool hearsPlayer = true;     // off, keys and touches at the window are passed over
    // Keys that game pads press besides the arrows, by the parts' names: WindowInput::MapPad.
    std::vector<std::pair<std::string, Key>> padKeys;
};

// Runs the world until it wants to quit or the window is closed. `begin` fills it, once pictures
// can be drawn. Returns what the program returns: 0, or 1 after a line that says what was missing.
// The stage outlives the world.
int RunProgram(const ProgramOptions& options, const std::function<bool(World&, Stage&)>& begin);
}    // namespace engine
