// The cost of the drivers' animations in a race.
#include "engine/animation/ClipPlayer.h"
#include "engine/object/Template.h"

#include <benchmark/benchmark.h>

using namespace engine;

static void clips_of_12_drivers_us(benchmark::State& state)
{
    Content::SetFolder("content");
    World world;
    const auto fox = Content::Load<Template>("Actors/Characters/Models/Fox");
    std::vector<ClipPlayer*> players;
    for (int i = 0; i < 12 && fox; ++i)
        players.push_back(Instantiate(fox)->Get<ClipPlayer>());
    const char* const clips[] = {"DrivingNormal", "CorneringL", "DriftR"};
    int frame = 0;
    for (auto _ : state)
    {
        // Each driver is fading into another clip about half of the time.
        for (size_t i = 0; i < players.size(); ++i)
            players[i]->CrossFade(clips[(size_t(frame) / 40 + i) % 3]);
        world.RunFrame(1.0 / 60);
        ++frame;
    }
}
BENCHMARK(clips_of_12_drivers_us)->Unit(benchmark::kMicrosecond);
