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
    // Frames to render before a screenshot, so that objects that have just come into view are
    // animated.
    static constexpr int FramesBeforeScreenshot = 3;

    virtual ~Stage() = default;

    // Requests a new size in pixels. A desktop may delay or refuse the change; Screen always has
    // the current size.
    virtual void RequestSize(int width, int height) { Screen::SetSize(width, height); }

    // In fast forward, the game runs frames of 1/60 s without waiting for real time.
    virtual void SetFastForward(bool isFastForward) {}

    // An off-screen program only renders frames while this is true.
    virtual void SetDrawsOffScreen(bool drawsOffScreen) {}
    // Saves the last frame as a PNG. Call SetDrawsOffScreen(true) before that frame is rendered.
    // Returns false if the file can't be written.
    virtual bool SaveScreenshot(const std::string& file) { return true; }
};
}    // namespace engine
