// The window, or an off-screen image that needs no display.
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
        int samples = 0;    // per pixel, for anti-aliasing; 0 is used if not supported
    };

    // Logs and returns null if there is no display or no graphics device.
    static std::unique_ptr<Window> Open(const Options& options);
    ~Window();
    static bool HasDisplay();
    // The player's languages, such as "ko", preferred ones first. Empty if the system doesn't
    // report any.
    static std::vector<std::string> Languages();

    // Requests a new size in pixels. On a display, the change arrives later as an event, if at all.
    void RequestSize(int width, int height);

    // Presents the frame.
    void Present();

    // Sets whether Present waits for the display's next refresh. Returns true if it now does.
    bool SetVerticalSync(bool wanted);
    int RefreshRate() const;    // of the display; 0 if unknown

    // Passes all new events to `handle`. Returns false if one of them closes the window.
    bool HandleEvents(const std::function<void(const SDL_Event&)>& handle);
    static bool IsCloseRequested();    // leaves the events in the queue

private:
    Window() = default;

    struct Parts;
    std::unique_ptr<Parts> m_Parts;
};
}    // namespace engine
