// What the smoke of a busy race costs on the main thread: 20 sources of 100 particles each.
#include "engine/base/System.h"
#include "engine/object/Template.h"
#include "engine/particles/ParticleSystem.h"

#include <benchmark/benchmark.h>

using namespace engine;

static void two_thousand_particles_us(benchmark::State& state)
{
    KeepFreedMemory();    // as the game does
    World world;
    const auto smoke = Template::FromText(R"({ "name": "Smoke", "components": [ {
        "type": "ParticleSystem", "m_Rate": 100, "m_IsLoop": true, "m_MaxCount": 100,
        "m_Source": "Cone", "m_Spin": [-90, 90], "m_SizeOverLife": [[0, 0.3], [1, 1]],
        "m_ColourOverLife": [{ "at": 0 }, { "at": 1, "colour": [1, 1, 1, 0] }] } ] })",
                                          "smoke");
    for (int i = 0; i < 20; ++i)
        Instantiate(smoke)->SetPosition({float(i), 0, 20});
    // Fills the sources before the measurement: at 100 particles per second, two seconds are
    // enough for twice the maximum count.
    world.RunSeconds(2);
    for (auto _ : state)
    {
        world.RunFrame(1.0 / 60);
        // The list is built anew in each iteration, so the figure covers simulating, collecting
        // and sorting the particles. Nothing is sent to a graphics device.
        DrawList list(View(glm::mat4(1), PerspectiveProjection(60, 1, 0.1f, 100), ~0u));
        Renderer::DrawAll(list);
        list.Sort();
        // Keeps the compiler from dropping work whose result is never read.
        benchmark::DoNotOptimize(list);
    }
}
BENCHMARK(two_thousand_particles_us)->Unit(benchmark::kMicrosecond);
