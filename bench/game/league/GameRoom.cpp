// The game room with its six live 3D previews.
#include "bench/game/devtools/DrawnScreens.h"
#include "game/devtools/screens/BaseDummyData.h"
#include "game/showroom/YxModelViewer.h"

#include <benchmark/benchmark.h>

// Opens the room, lets it run for a second and times 240 frames, counting the CPU time of all
// threads. With any other number of viewers it reports an error instead of a misleading time.
static void room_frame_cpu_ms(benchmark::State& state)
{
    DrawnScreens screens;
    game::BaseDummyData::Open("GameRoomMenuUI");
    screens.world.RunSeconds(1);
    if (screens.world.FindComponents<game::YxModelViewer>().size() != 6)
        return state.SkipWithError("the room doesn't have six viewers");

    for (auto _ : state)
        screens.world.RunFrame(DrawnScreens::Frame);
}
BENCHMARK(room_frame_cpu_ms)
    ->Iterations(240)
    ->MeasureProcessCPUTime()
    ->Unit(benchmark::kMillisecond);
