// What the open console, full of long lines, adds to a frame on the main thread.
#include "bench/Timing.h"
#include "bench/game/devtools/DrawnScreens.h"
#include "game/devtools/console/ScreenConsole.h"

namespace
{
double MedianFrame(engine::World& world)
{
    std::vector<double> frames;
    for (int frame = 0; frame < 120; ++frame)
    {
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
    for (int line = 0; line < 24; ++line)
        console.AddErrorMessage(
            "[join]- Uuid : 1234567 ClientUdpIp : 127.0.0.1 ClientUdpPort : 45678 -END");
    Show(state, MedianFrame(screens.world) - without, "ms");
}
BENCHMARK(console_main_ms)->Iterations(1);
}    // namespace
