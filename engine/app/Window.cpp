#include "engine/app/Window.h"

#include "engine/base/Log.h"
#include "engine/render/Screen.h"
#include "engine/storage/Files.h"

#include <SDL.h>

namespace engine
{
struct Window::Parts
{
    SDL_Window* window = nullptr;
    SDL_GLContext context = nullptr;
    bool isOffScreen = false;

    ~Parts()
    {
        if (context)
            SDL_GL_DeleteContext(context);
        if (window)
            SDL_DestroyWindow(window);
        SDL_QuitSubSystem(SDL_INIT_VIDEO);
    }

    bool Create(const Options& options, int samples)
    {
        SDL_GL_SetAttribute(SDL_GL_MULTISAMPLEBUFFERS, samples > 0);
        SDL_GL_SetAttribute(SDL_GL_MULTISAMPLESAMPLES, samples);
        const Uint32 flags = SDL_WINDOW_OPENGL | SDL_WINDOW_RESIZABLE | SDL_WINDOW_ALLOW_HIGHDPI;
        window = SDL_CreateWindow(options.title.c_str(), SDL_WINDOWPOS_CENTERED,
                                  SDL_WINDOWPOS_CENTERED, options.width, options.height, flags);
        context = window ? SDL_GL_CreateContext(window) : nullptr;
        if (!context && window)
            SDL_DestroyWindow(std::exchange(window, nullptr));
        return context != nullptr;
    }

    void UpdateScreenSize() const
    {
        int width = 0, height = 0;
        SDL_GL_GetDrawableSize(window, &width, &height);
        Screen::SetSize(width, height);
    }
};

// False if SDL uses a driver that shows nothing, as it may without a display.
static bool IsOnDisplay()
{
    const std::string_view driver = SDL_GetCurrentVideoDriver();
    return driver != "offscreen" && driver != "dummy";
}

bool Window::HasDisplay()
{
#if defined(__linux__) && !defined(__ANDROID__)
    if (!std::getenv("DISPLAY") && !std::getenv("WAYLAND_DISPLAY"))
        return false;    // otherwise, each video driver that SDL tries would log an error
#endif
    if (SDL_InitSubSystem(SDL_INIT_VIDEO) != 0)
        return false;
    const bool hasDisplay = IsOnDisplay();
    SDL_QuitSubSystem(SDL_INIT_VIDEO);
    return hasDisplay;
}

// Disables the driver's shader cache if the disk is nearly full. The driver memory-maps that cache,
// and the system would kill the program if the disk filled up.
static void DisableCacheOnFullDisk()
{
    constexpr uintmax_t MinFreeBytes = 64 << 20;
    std::error_code unknown;
    const std::filesystem::space_info disk = std::filesystem::space(CacheFolder(), unknown);
    if (!unknown && disk.available < MinFreeBytes)
        setenv("MESA_SHADER_CACHE_DISABLE", "true", 1);
}

std::unique_ptr<Window> Window::Open(const Options& options)
{
    DisableCacheOnFullDisk();
    if (options.isOffScreen)
        SDL_SetHint(SDL_HINT_VIDEODRIVER, "offscreen");
    const bool isReady = SDL_InitSubSystem(SDL_INIT_VIDEO) == 0;
    if (!isReady || (!options.isOffScreen && !IsOnDisplay()))
    {
        LogError("There is no display to open a window on, so the game can't start");
        if (isReady)
            SDL_QuitSubSystem(SDL_INIT_VIDEO);
        return nullptr;
    }
    std::unique_ptr<Window> opened(new Window);
    opened->m_Parts = std::make_unique<Parts>();
    Parts& parts = *opened->m_Parts;
    parts.isOffScreen = options.isOffScreen;

    SDL_GL_SetAttribute(SDL_GL_CONTEXT_PROFILE_MASK, SDL_GL_CONTEXT_PROFILE_ES);
    SDL_GL_SetAttribute(SDL_GL_CONTEXT_MAJOR_VERSION, 3);
    SDL_GL_SetAttribute(SDL_GL_CONTEXT_MINOR_VERSION, 0);
    SDL_GL_SetAttribute(SDL_GL_DEPTH_SIZE, 24);
    if (!parts.Create(options, options.samples) && !parts.Create(options, 0))
    {
        LogError(std::string("The game needs OpenGL ES 3.0 (") + SDL_GetError() +
                 "), so it can't start");
        return nullptr;
    }
    parts.UpdateScreenSize();
    return opened;
}

Window::~Window() = default;

std::vector<std::string> Window::Languages()
{
    std::vector<std::string> languages;
    SDL_Locale* const locales = SDL_GetPreferredLocales();
    for (const SDL_Locale* locale = locales; locale && locale->language; ++locale)
        languages.emplace_back(locale->language);
    SDL_free(locales);
    return languages;
}

void Window::RequestSize(int width, int height)
{
    Parts& parts = *m_Parts;
    if (!parts.isOffScreen)
    {
        int windowWidth = 0;    // in window units, which may be larger than pixels
        SDL_GetWindowSize(parts.window, &windowWidth, nullptr);
        SDL_SetWindowSize(parts.window, width * windowWidth / Screen::Width(),
                          height * windowWidth / Screen::Width());
        return;
    }
    // An off-screen image can't be resized, so the context moves to a new one.
    SDL_Window* other = SDL_CreateWindow("", 0, 0, width, height, SDL_WINDOW_OPENGL);
    if (!other)
        return;
    if (SDL_GL_MakeCurrent(other, parts.context) == 0)
        std::swap(other, parts.window);
    SDL_DestroyWindow(other);
    parts.UpdateScreenSize();
}

void Window::Present()
{
    SDL_GL_SwapWindow(m_Parts->window);
}

bool Window::SetVerticalSync(bool wanted)
{
    return SDL_GL_SetSwapInterval(wanted) == 0 && wanted;
}

int Window::RefreshRate() const
{
    SDL_DisplayMode mode{};
    const int display = SDL_GetWindowDisplayIndex(m_Parts->window);
    return SDL_GetCurrentDisplayMode(display, &mode) == 0 ? mode.refresh_rate : 0;
}

bool Window::HandleEvents(const std::function<void(const SDL_Event&)>& handle)
{
    bool isCloseRequested = false;
    SDL_Event event;
    while (SDL_PollEvent(&event))
    {
        if (event.type == SDL_QUIT)
            isCloseRequested = true;
        else if (event.type == SDL_WINDOWEVENT &&
                 event.window.event == SDL_WINDOWEVENT_SIZE_CHANGED)
            m_Parts->UpdateScreenSize();
        if (handle)
            handle(event);
    }
    return !isCloseRequested;
}

bool Window::IsCloseRequested()
{
    return SDL_QuitRequested();
}
}    // namespace engine
