// The program around the world: its window and its pace.
#pragma once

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
};

// Runs the world until it wants to quit or the window is closed. `begin` fills it, once pictures
// can be drawn. Returns what the program returns: 0, or 1 after a line that says what was missing.
int RunProgram(const ProgramOptions& options, const std::function<bool(World&)>& begin);
}    // namespace engine
