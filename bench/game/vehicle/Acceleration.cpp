// How long the first kart takes to accelerate from 0 to 100 km/h without a boost.
#include "tests/game/vehicle/KartWorld.h"

#include <benchmark/benchmark.h>

namespace
{
void kart_to_100_s(benchmark::State& state)
{
    for (auto _ : state)
    {
        KartWorld world;
        world.AddFlatGround();
        const game::YxVehicleBase& kart = world.AddKart({0, 0.1f, 0});
        world.StartRace();
        state.counters["value"] =
            world.DriveUntil([&] { return kart.m_Drive->m_CurrentSpeedPerHour >= 100; });
    }
    state.SetLabel("s");
}
BENCHMARK(kart_to_100_s)->Iterations(1);
}    // namespace
