// How far a short drift turns a kart that enters it at 110 km/h, steers into it for 0.4 s, and then
// steers back.
#include "tests/game/vehicle/KartWorld.h"

#include <benchmark/benchmark.h>

namespace
{
void drift_turn_deg(benchmark::State& state)
{
    float turn = 0;
    for (auto _ : state)
    {
        KartWorld world;
        world.AddFlatGround();
        game::YxVehicleRemoteController& kart = world.AddKart({0, 0.1f, 0});
        world.StartRace();
        world.ReachSpeed(kart, 110);
        turn = world.MeasureDriftTurn(kart, 0.4f);
    }
    state.counters["value"] = turn;
    state.SetLabel("degrees");
}
BENCHMARK(drift_turn_deg)->Iterations(1);
}    // namespace
