// What the game can request from the program around it. This base class is for programs without a
// window or rendering, such as tests.
#pragma once

#include "engine/render/Screen.h"

#include <string>

namespace engine
{
class Stage
{
public:
    // Frames to render before a screenshot. In the first one, renderers find out whether they are
    // visible.
    static constexpr int FramesBeforeScreenshot = 3;

    virtual ~Stage() = default;

    // Requests a new size in pixels. Screen reports it once it applies: a desktop may delay or
    // refuse it.
    virtual void RequestSize(int width, int height) { Screen::SetSize(width, height); }

    // In a hurry, frames are 1/60 s long and run without waiting.
    virtual void SetFastForward(bool isFastForward) {}

    // Off screen, frames are only rendered while watched.
    virtual void SetWatched(bool isWatched) {}
    // Saves the last frame as a PNG. It must have been rendered while watched. Returns false if the
    // file can't be written.
    virtual bool SaveScreenshot(const std::string& file) { return true; }
};
}    // namespace engine
