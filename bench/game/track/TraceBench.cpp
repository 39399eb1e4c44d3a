// Measures the time per frame that it takes to locate eight cars driving along the track J_02.
#include "engine/content/Content.h"
#include "engine/object/World.h"
#include "game/context/YxGameGlobals.h"
#include "game/track/YxTrackSystem.h"

#include <benchmark/benchmark.h>

namespace
{
constexpr int Cars = 8;
constexpr float MetresPerFrame = 40.0f / 60;

// Stands in for a car without any driving physics: the benchmark moves the object itself, and
// m_Velocity only tells the track system how fast it goes.
class DrivenCar : public game::TracedCar
{
    COMPONENT(DrivenCar, game::TracedCar)

public:
    glm::vec3 Velocity() const override { return m_Velocity; }

    glm::vec3 m_Velocity{0};
};

void trace_cars_us(benchmark::State& state)
{
    engine::World world;
    engine::Content::SetFolder("content");
    world.LoadScene("J_02");
    world.RunSeconds(0.1);
    game::YxTrackSystem& track = *game::YxGameGlobals::m_ScriptTrackM;
    std::vector<DrivenCar*> cars;
    for (int i = 0; i < Cars; ++i)
    {
        cars.push_back(&engine::SceneObject::Create("Car").Add<DrivenCar>());
        // Car i starts on segment 1 + 3 * i, so the eight cars begin on segments 1, 4, ... 22. The
        // track needs all of these, as the result is dereferenced unchecked.
        const game::YxRoadPlane& segment = *track.GetMainRoadInfo()->Segment(1 + 3 * i);
        cars.back()->Object().SetPosition(segment.m_StepVector[0] + segment.m_StepForwardVector[0] +
                                          engine::Up * 0.2f);
        track.AddMovingTarget(cars.back()->Object());
    }
    // Locates the cars once before the timed loop, so that their first placement isn't part of the
    // figure.
    track.LocateCars();
    for (auto _ : state)
    {
        // Moving the cars isn't timed. Each moves 40 / 60 = 0.67 m per iteration, which is one
        // frame at 40 m/s.
        state.PauseTiming();
        for (DrivenCar* car : cars)
        {
            const game::RoadPoint next = track.GetForwardPositionRaw(car->Object(), MetresPerFrame);
            car->m_Velocity = next.forward * 40.0f;
            car->Object().SetPosition(next.position + engine::Up * 0.2f);
        }
        state.ResumeTiming();
        track.LocateCars();
    }
    // The time only counts if every car is still on the road at the end.
    for (DrivenCar* car : cars)
        if (!track.IsFindTargetOnRoad(car->Object()))
            state.SkipWithError("a car has left the road");
}
BENCHMARK(trace_cars_us)->Unit(benchmark::kMicrosecond);
}    // namespace

namespace
{
DESCRIBE(DrivenCar, m_Velocity)
}
