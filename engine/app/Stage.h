// What the game may ask of the program around it. As it stands here, it is a program without window
// and pictures, as tests are.
#pragma once

#include "engine/render/Screen.h"

#include <string>

namespace engine
{
class Stage
{
public:
    // Renderers learn from the first of them whether they are seen.
    static constexpr int FramesBeforePicture = 3;

    virtual ~Stage() = default;

    // In pixels. Screen tells when it has come true: a desktop may take its time, or refuse.
    virtual void AskForSize(int width, int height) { Screen::SetSize(width, height); }

    // In a hurry frames are 1/60 s long and follow one another, whatever the time.
    virtual void SetHurry(bool isInAHurry) {}

    // Without a display, frames are drawn only while somebody watches.
    virtual void SetWatched(bool isWatched) {}
    // Stores the last frame as a PNG, if somebody watched it. False if the file can't be written.
    virtual bool StorePicture(const std::string& file) { return true; }
};
}    // namespace engine
