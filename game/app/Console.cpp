/*
 * Runs a world from the terminal at up to 60 frames per second. Run creates the world and its
 * input, lets the caller begin, then repeats waiting, reading typed commands and running a frame
 * until the world wants to quit or a signal arrives. ShowPopup ends this loop and makes Run return
 * 1, as a failed beginning does.
 */
#include "game/app/Console.h"

#include "engine/base/System.h"
#include "engine/input/Input.h"
#include "engine/object/World.h"
#include "game/context/YxGameGlobals.h"
#include "game/hud/ConsoleHud.h"
#include "game/vehicle/YxVehicleBase.h"

#include <chrono>
#include <csignal>
#include <cstdio>
#include <poll.h>
#include <thread>
#include <unistd.h>

namespace game::console
{
namespace
{
// A signal handler may interrupt any statement, so it only sets this flag, whose type is made for
// that.
volatile std::sig_atomic_t s_IsInterrupted = false;
bool s_HasShownPopup = false;

class ConsoleCommands
{
public:
    // Executes the lines typed so far. Doesn't block.
    void Read()
    {
        // The timeout of 0 makes poll return at once. Letters are read one by one without a
        // buffer, as poll wouldn't see what a buffer already holds. An unfinished line waits in
        // m_Line for a later frame.
        pollfd console{STDIN_FILENO, POLLIN, 0};
        for (char letter = 0; poll(&console, 1, 0) > 0 && read(STDIN_FILENO, &letter, 1) == 1;)
            if (letter == '\n')
                Execute(std::exchange(m_Line, {}));
            else
                m_Line += letter;
    }

private:
    static void Execute(const std::string& line)
    {
        // May be null, in which case "item" ends in the warning.
        YxVehicleBase* const car = YxGameGlobals::GetVehicleLOCAL();
        if (line == "go")
            Tap(engine::Key::Return);
        else if (line == "leave")
            Tap(engine::Key::Backspace);
        else if (int code = 0; car && std::sscanf(line.c_str(), "item %d", &code) == 1)
            car->m_Slots.AddRacingItem(code);
        else
            engine::Warn("\"" + line + "\" isn't a command, or has no effect now");
    }

    static void Tap(engine::Key key)
    {
        // Both changes happen before the next frame. TouchRouter still notices the press and keeps
        // the key down for one frame.
        engine::Input::Get().SetKey(key, true);
        engine::Input::Get().SetKey(key, false);
    }

    std::string m_Line;
};
}    // namespace

int Run(bool readsCommands, const std::function<bool(engine::World&)>& begin)
{
    using Clock = std::chrono::steady_clock;
    constexpr std::chrono::microseconds FrameDuration(1'000'000 / 60);
    // Line-buffered, so that lines don't mix with warnings.
    std::setvbuf(stdout, nullptr, _IOLBF, 0);
    for (const int signalNumber : {SIGINT, SIGTERM})
        std::signal(signalNumber, [](int) { s_IsInterrupted = true; });
    const engine::EndRequestWatch endWatch([] { return bool(s_IsInterrupted); });

    engine::World world;
    engine::Input input(world);
    if (!begin(world))
        return 1;
    ConsoleCommands commands;
    for (Clock::time_point last = Clock::now(); !world.WantsToQuit() && !s_IsInterrupted;)
    {
        // Waits from the start of the last frame, so its work counts towards the 16,666
        // microseconds. After a slow frame there is no wait, and the world receives the time that
        // really passed.
        std::this_thread::sleep_until(last + FrameDuration);
        if (readsCommands)
            commands.Read();
        const Clock::time_point now = Clock::now();
        world.RunFrame(std::chrono::duration<double>(now - std::exchange(last, now)).count());
    }
    return s_HasShownPopup ? 1 : 0;
}

void ShowPopup(const std::string& textKey)
{
    ConsoleHud::Write("popup " + textKey);
    s_HasShownPopup = true;
    engine::World::Get().Quit();
}
}    // namespace game::console
