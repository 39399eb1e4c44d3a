// The window, or in its place a picture in memory that needs no display.
#pragma once

#include <functional>
#include <memory>
#include <string>
#include <vector>

union SDL_Event;

namespace engine
{
class Window
{
public:
    struct Options
    {
        std::string title;
        int width = 1280;
        int height = 720;
        bool isOffScreen = false;
        int samples = 0;    // a pixel, to smooth edges; none if no window can have so many
    };

    // None, after one line in the log, without a display or a device that draws.
    static std::unique_ptr<Window> Open(const Options& options);
    ~Window();
    static bool HasDisplay();
    // Of the player, such as "ko", the dearest first; none if the system doesn't say.
    static std::vector<std::string> Languages();

    // In pixels. On a display the new size comes later, among the events, if at all.
    void AskForSize(int width, int height);

    // Brings what was drawn to the screen.
    void Show();

    // Whether Show waits for the display to begin its next picture; not every display can.
    bool SetVerticalSync(bool wanted);
    int RefreshRate() const;    // of the display; 0 if it doesn't say

    // Sends all that happened since the last call; false once the window is to close.
    bool TakeEvents(const std::function<void(const SDL_Event&)>& take);
    static bool IsAskedToClose();    // leaves the events where they are

private:
    Window() = default;

    struct Parts;
    std::unique_ptr<Parts> m_Parts;
};
}    // namespace engine
