#include "engine/app/Program.h"

#include "engine/app/Background.h"
#include "engine/app/Window.h"
#include "engine/audio/OpenAlDevice.h"
#include "engine/base/Log.h"
#include "engine/base/Switch.h"
#include "engine/base/System.h"
#include "engine/input/WindowInput.h"
#include "engine/render/Font.h"
#include "engine/render/Graphics.h"
#include "engine/render/Quality.h"
#include "engine/render/Screen.h"
#include "engine/render/gl/GlDevice.h"

#include <SDL_events.h>

#include <chrono>
#include <thread>

namespace engine
{
namespace
{
using Clock = std::chrono::steady_clock;
using Duration = std::chrono::duration<double>;

constexpr double FastFrameSeconds = 1.0 / 60;

Switch s_ShowFrameTime("frame", "how long frames take, and the slowest classes");

// Limits the frame rate to that of the quality settings, even if the display refreshes faster.
class FrameLimiter
{
public:
    explicit FrameLimiter(Window& window) : m_Window(window) {}

    // Returns the seconds since the last frame began.
    double WaitForNextFrame()
    {
        const auto frame =
            std::chrono::duration_cast<Clock::duration>(Duration(1.0 / FrameRateLimit()));
        m_Next += frame;
        const Clock::time_point now = Clock::now();
        if (m_Next > now)
            std::this_thread::sleep_until(m_Next);
        else
            // Catches up by at most one frame, and only if waiting for the display may have caused
            // the delay.
            m_Next = std::max(m_Next, m_IsVerticalSyncOn ? now - frame : now);
        const Clock::time_point begin = Clock::now();
        return Duration(begin - std::exchange(m_FrameStartTime, begin)).count();
    }

    // Ignores the time since the last wait.
    void Restart() { m_FrameStartTime = m_Next = Clock::now(); }
    double SecondsInFrame() const { return Duration(Clock::now() - m_FrameStartTime).count(); }

private:
    int FrameRateLimit()
    {
        const Quality& quality = Quality::Now();
        const int refreshRate = m_Window.RefreshRate();
        if (const bool wanted = quality.WaitsForDisplay(refreshRate); wanted != m_RequestedVSync)
        {
            m_RequestedVSync = wanted;
            m_IsVerticalSyncOn = m_Window.SetVerticalSync(wanted);
        }
        const int frameRate = quality.frameRate > 0 ? quality.frameRate : Quality().frameRate;
        // If vertical sync already paces the frames, the limit is doubled, so that it only takes
        // effect while the window is hidden.
        const bool isPaced = m_IsVerticalSyncOn && quality.IsPacedByDisplay(refreshRate);
        return isPaced ? 2 * frameRate : frameRate;
    }

    Window& m_Window;
    std::optional<bool> m_RequestedVSync;    // the v-sync setting last requested; null at first
    bool m_IsVerticalSyncOn = false;
    Clock::time_point m_FrameStartTime = Clock::now();
    Clock::time_point m_Next = m_FrameStartTime;
};

void ShowFrameTime(const World& world, double seconds, double workSeconds)
{
    char line[80];
    std::snprintf(line, sizeof line, "%.1f ms a frame, %.1f ms of work", seconds * 1000,
                  workSeconds * 1000);
    ScreenText::Line(line);
    for (const auto& [name, each] : world.SlowestClasses())
    {
        std::snprintf(line, sizeof line, "%6.3f ms  %s", each * 1000, name.c_str());
        ScreenText::Line(line);
    }
}

class WindowStage : public Stage
{
public:
    WindowStage(Window& window, const GlDevice& device, bool isOffScreen)
        : m_Window(window), m_Device(device), m_IsOffScreen(isOffScreen)
    {
    }

    void Use(Graphics& graphics)
    {
        m_Graphics = &graphics;
        SetDrawsOffScreen(false);
    }

    void RequestSize(int width, int height) override { m_Window.RequestSize(width, height); }
    void SetFastForward(bool isFastForward) override { m_IsFastForward = isFastForward; }
    bool IsFastForward() const { return m_IsFastForward; }
    void SetDrawsOffScreen(bool drawsOffScreen) override
    {
        m_Graphics->SetDrawing(drawsOffScreen || !m_IsOffScreen);
        m_Graphics->SetDeferredPresenting(drawsOffScreen || m_Device.IsSoftwareRenderer());
    }
    bool SaveScreenshot(const std::string& file) override
    {
        std::error_code ignored;    // the write below reports errors
        std::filesystem::create_directories(std::filesystem::path(file).parent_path(), ignored);
        return WritePng(file, Screen::Width(), Screen::Height(), m_Device.ReadPixels());
    }

private:
    Window& m_Window;
    const GlDevice& m_Device;
    bool m_IsOffScreen;
    bool m_IsFastForward = false;
    Graphics* m_Graphics = nullptr;
};

void RunMainLoop(const ProgramOptions& options, World& world, Input& input, Window& window,
                 const WindowStage& stage, std::optional<GlDevice>& device)
{
    std::optional<WindowInput> windowInput;
    if (options.acceptsInput)
    {
        windowInput.emplace(input);
        for (const auto& [part, key] : options.padKeys)
            windowInput->MapPad(part, key);
    }
    Background background(world);
    const auto handleEvent = [&](const SDL_Event& event)
    {
        background.HandleEvent(event);
        // Phones lose the graphics device in the background.
        if (event.type == SDL_RENDER_DEVICE_RESET)
            device.emplace();
        if (windowInput)
            windowInput->HandleEvent(event);
    };
    if (options.isFast)
        window.SetVerticalSync(false);

    const EndRequestWatch endWatch(Window::IsCloseRequested);
    FrameLimiter limiter(window);
    double workSeconds = 0;
    while (!world.WantsToQuit())
    {
        const bool isFast = options.isFast || stage.IsFastForward();
        const double seconds = isFast ? FastFrameSeconds : limiter.WaitForNextFrame();
        if (isFast)
            limiter.Restart();
        // After the wait, so that the frame already responds to keys pressed meanwhile.
        if (!window.HandleEvents(handleEvent))
            break;
        if (s_ShowFrameTime)
            ShowFrameTime(world, seconds, workSeconds);
        world.RunFrame(seconds);
        workSeconds = isFast ? 0 : limiter.SecondsInFrame();
    }
}

bool SaveFrame(const ProgramOptions& options, World& world, Stage& stage)
{
    constexpr double DrawnSeconds = Stage::FramesBeforeScreenshot * FastFrameSeconds;
    world.RunSeconds(options.screenshotTime - DrawnSeconds);
    stage.SetDrawsOffScreen(true);
    world.RunSeconds(DrawnSeconds);
    return stage.SaveScreenshot(options.screenshotFile);
}
}    // namespace

int RunProgram(const ProgramOptions& options, const std::function<bool(World&, Stage&)>& begin)
{
    const bool takesScreenshot = !options.screenshotFile.empty();
    const bool isOffScreen = takesScreenshot || options.isOffScreen;
    // Anti-aliases off-screen frames at any quality, as their speed doesn't matter. In a window,
    // the quality settings decide.
    const int samples = isOffScreen && options.isAntiAliased ? 4 : 0;
    const std::unique_ptr<Window> window =
        Window::Open({options.title, options.width, options.height, isOffScreen, samples});
    if (!window)
        return 1;
    std::optional<GlDevice> device(std::in_place);
    Quality::Now() = Quality::For(device->Name());
    WindowStage stage(*window, *device, isOffScreen);

    World world;
    Input input(world);
    // Off screen, waits for the frame before last, as queued frames would use a lot of memory.
    const auto present = [&] { isOffScreen ? device->WaitForOlderFrame() : window->Present(); };
    Graphics graphics(world, *device, present);
    stage.Use(graphics);
    // Opens the sound device before the first sounds start.
    const auto sound = isOffScreen ? nullptr : OpenAlDevice::Open(world);
    if (!begin(world, stage))
        return 1;
    world.RunFrame(0);    // scenes load in the first frame
    if (takesScreenshot)
        return SaveFrame(options, world, stage) ? 0 : 1;
    RunMainLoop(options, world, input, *window, stage, device);
    return 0;
}
}    // namespace engine
