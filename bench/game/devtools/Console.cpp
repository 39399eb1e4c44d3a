// What the open console, full of long lines, adds to a frame on the main thread.
#include "bench/Timing.h"
#include "bench/game/devtools/DrawnScreens.h"
#include "game/devtools/console/ScreenConsole.h"

namespace
{
double MedianFrame(engine::World& world, game::ScreenConsole* console = nullptr)
{
    std::vector<double> frames;
    for (int frame = 0; frame < 120; ++frame)
    {
        for (int line = 0; console && line < 6; ++line)    // faster than it lets them go
            console->AddErrorMessage(
                "[join]- Uuid : 1234567 ClientUdpIp : 127.0.0.1 ClientUdpPort : 45678 -END");
        const double start = MillisecondsOf(CLOCK_THREAD_CPUTIME_ID);
        world.RunFrame(DrawnScreens::Frame);
        frames.push_back(MillisecondsOf(CLOCK_THREAD_CPUTIME_ID) - start);
    }
    return MedianOf(frames);
}

void console_main_ms(benchmark::State& state)
{
    DrawnScreens screens;
    const double without = MedianFrame(screens.world);
    auto& console = engine::SceneObject::Create("Console").Add<game::ScreenConsole>();
    Show(state, MedianFrame(screens.world, &console) - without, "ms");
}
BENCHMARK(console_main_ms)->Iterations(1);
}    // namespace
