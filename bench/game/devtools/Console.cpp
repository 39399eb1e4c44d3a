// What the open developer console adds to a frame on the main thread: with its usual number of
// lines, and when new lines arrive faster than it removes them.
#include "bench/Timing.h"
#include "bench/game/devtools/DrawnScreens.h"
#include "game/devtools/console/ScreenConsole.h"

namespace
{
double MedianFrameMilliseconds(engine::World& world, const std::function<void()>& beforeEach)
{
    std::vector<double> frames;
    for (int frame = 0; frame < 120; ++frame)
    {
        beforeEach();
        const double start = MillisecondsOf(CLOCK_THREAD_CPUTIME_ID);
        world.RunFrame(DrawnScreens::Frame);
        frames.push_back(MillisecondsOf(CLOCK_THREAD_CPUTIME_ID) - start);
    }
    return MedianOf(frames);
}

double ConsoleCost(int linesPerFrame)
{
    DrawnScreens screens;
    const double without = MedianFrameMilliseconds(screens.world, [] {});
    auto& console = engine::SceneObject::Create("Console").Add<game::ScreenConsole>();
    const auto write = [&](int lines)
    {
        for (int line = 0; line < lines; ++line)
            console.AddErrorMessage(
                "[join]- Uuid : 1234567 ClientUdpIp : 127.0.0.1 ClientUdpPort : 45678 -END");
    };
    write(24);
    return MedianFrameMilliseconds(screens.world, [&] { write(linesPerFrame); }) - without;
}

void console_main_ms(benchmark::State& state)
{
    Show(state, ConsoleCost(1), "ms");
}
BENCHMARK(console_main_ms)->Iterations(1);

void console_flooded_main_ms(benchmark::State& state)
{
    Show(state, ConsoleCost(6), "ms");
}
BENCHMARK(console_flooded_main_ms)->Iterations(1);
}    // namespace
