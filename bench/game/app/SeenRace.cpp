// The race as the player sees it, 1280x720, off screen: how soon the start film begins, and what
// frames cost while six karts race.
#include "engine/app/Window.h"
#include "engine/content/Content.h"
#include "engine/render/GlDevice.h"
#include "engine/render/Graphics.h"
#include "engine/render/Quality.h"
#include "game/context/YxGM.h"
#include "game/context/YxGameGlobals.h"
#include "game/race/IngameScene.h"

#include <benchmark/benchmark.h>

#include <chrono>
#include <climits>
#include <ctime>
#include <malloc.h>

namespace
{
using namespace engine;

// Runs a whole offline race inside the SeenRace constructor and keeps the CPU time of each watched
// frame in lists, which it sorts at the end. The first four benchmarks read their figures from the
// one race that Race() holds, so whichever runs first pays for it. The item benchmark runs a
// longer race of its own.
constexpr double Frame = 1.0 / 60;

double SecondsOf(clockid_t clock)
{
    // With the thread clock this counts just the calling thread, with the process clock all
    // threads together. Neither counts time spent waiting.
    timespec time;
    clock_gettime(clock, &time);
    return double(time.tv_sec) + double(time.tv_nsec) * 1e-9;
}

struct SeenRace
{
    double secondsToFirstPicture = 0;
    std::vector<double> mainThread;    // CPU seconds of each frame
    std::vector<double> wholeProcess;

    SeenRace(game::eGameMode mode, int watchedFrames)
    {
        // Keeps freed heap memory in the process and grows the heap by 64 MiB more than needed, so
        // that fewer system calls for memory fall into the measured frames.
        mallopt(M_TRIM_THRESHOLD, INT_MAX);
        mallopt(M_TOP_PAD, 64 << 20);
        const auto begin = std::chrono::steady_clock::now();
        Content::SetFolder(SOURCE_FOLDER "/content");
        const std::unique_ptr<Window> window = Window::Open({"", 1280, 720, true, 0});
        GlDevice device;
        Quality::Now() = Quality::For(device.Name());
        World world;
        Graphics graphics(world, device, [&] { window->Show(); });
        game::StartOfflineRace(world, {.mode = mode, .seed = 1});
        // The zero-length frame and the warm-up both count towards secondsToFirstPicture, because
        // the clock started before the content folder was set.
        world.RunFrame(0);
        graphics.WarmUp();
        world.RunFrame(Frame);
        window->Show();
        secondsToFirstPicture =
            std::chrono::duration<double>(std::chrono::steady_clock::now() - begin).count();

        // Advances in fixed steps of 1/60 s, however long each takes to compute. The state is
        // tested first, so no frame runs if it is already reached.
        const auto runUntil = [&](game::GameState state)
        {
            while (!game::YxGameGlobals::m_ScriptGM->IsGameState(state))
                world.RunFrame(Frame);
        };
        // Frames before the count aren't measured, so they skip drawing. It is on again during the
        // count, which keeps the first drawn frames out of the figures too.
        graphics.SetDrawing(false);
        runUntil(game::GameState::START_COUNT);
        graphics.SetDrawing(true);
        runUntil(game::GameState::ON_GAME);
        for (int frame = 0; frame < watchedFrames; ++frame)
        {
            const double mainBefore = SecondsOf(CLOCK_THREAD_CPUTIME_ID);
            const double allBefore = SecondsOf(CLOCK_PROCESS_CPUTIME_ID);
            world.RunFrame(Frame);
            mainThread.push_back(SecondsOf(CLOCK_THREAD_CPUTIME_ID) - mainBefore);
            wholeProcess.push_back(SecondsOf(CLOCK_PROCESS_CPUTIME_ID) - allBefore);
        }
        // The lists are sorted separately, so an index no longer stands for the same frame in
        // both. With 600 entries, index 300 gives the median and back() the slowest.
        std::ranges::sort(mainThread);
        std::ranges::sort(wholeProcess);
    }
};

void Show(benchmark::State& state, double seconds)
{
    // The loop only satisfies the library. The result is the counter: 0.004 seconds are shown as 4
    // ms.
    for (auto _ : state)
        ;
    state.counters["value"] = seconds * 1000;
    state.SetLabel("ms");
}

const SeenRace& Race()
{
    // 600 frames are 10 seconds of racing.
    static const SeenRace race(game::eGameMode::SPEED, 600);
    return race;
}

void first_picture_ms(benchmark::State& state)
{
    Show(state, Race().secondsToFirstPicture);
}
BENCHMARK(first_picture_ms)->Iterations(1);

void race_frame_main_ms(benchmark::State& state)
{
    Show(state, Race().mainThread[Race().mainThread.size() / 2]);
}
BENCHMARK(race_frame_main_ms)->Iterations(1);

void race_frame_cpu_ms(benchmark::State& state)
{
    Show(state, Race().wholeProcess[Race().wholeProcess.size() / 2]);
}
BENCHMARK(race_frame_cpu_ms)->Iterations(1);

void race_slowest_frame_ms(benchmark::State& state)
{
    Show(state, Race().mainThread.back());
}
BENCHMARK(race_slowest_frame_ms)->Iterations(1);

// Long enough for the first use of every item.
void item_race_slowest_frame_ms(benchmark::State& state)
{
    // The temporary race, 30 seconds long, lives until Show returns, so back() stays valid.
    Show(state, SeenRace(game::eGameMode::ITEMTEAM, 1800).mainThread.back());
}
BENCHMARK(item_race_slowest_frame_ms)->Iterations(1);
}    // namespace
