// No kart is to win by itself: the computer drives each of the player's karts alone round J_02, in
// the same few races from a standing start.
#include "engine/content/Content.h"
#include "game/data/YxCSVDataPool.h"
#include "game/race/IngameScene.h"
#include "game/race/YxGameMaster.h"
#include "game/vehicle/YxVehicleRemoteController.h"

#include <benchmark/benchmark.h>

using namespace game;

namespace
{
constexpr int Races = 3;
constexpr int Laps = 3;

YxGameMaster& Master()
{
    // Takes the first race scene of the current world, so that scene must exist before this is
    // called.
    return engine::World::Get().FindComponents<IngameScene>().front()->Master();
}

// None if it doesn't get home.
std::optional<float> SecondsOfRace(int body, uint64_t seed)
{
    constexpr double Frame = 1.0 / 60;
    constexpr double Longest = 400;
    // Each race gets its own world, so the limit on game time below applies to this race alone.
    engine::World world;
    StartOfflineRace(world, {.laps = Laps,
                             .isLeftToComputer = true,
                             .drivers = {},
                             .isShown = false,
                             .isFilmed = false,
                             .seed = seed});
    // After the race's own listener, and before the karts are made.
    const engine::Callback<engine::Scene&> choose([body](engine::Scene&)
                                                  { Master().m_Grid.m_BODY_ID = body; });
    world.SceneLoaded.Add(choose);
    while (world.Time().GameTime() < Longest)
    {
        world.RunFrame(Frame);
        // The body is compared too, so a finisher with a different body doesn't end the race.
        for (const YxVehicleRemoteController* car : Master().Cars())
            if (car->m_Progress->m_IsGoal && car->m_CarPartsInfo->i_code == body)
                return Master().GetRaceTime();
    }
    return std::nullopt;
}

void car_lap_spread_percent(benchmark::State& state)
{
    engine::Content::SetFolder("content");
    YxCSVDataPool::Init().LoadAllData();
    std::vector<float> laps;
    std::string label = "s a lap:";
    for (auto _ : state)
        for (int body = 1; YxCSVDataPool::Init().IfCarParts.data().Contains(body); ++body)
        {
            // The new element starts at 0 and collects the mean lap time. Nothing else is appended
            // until the next kart, so the reference stays valid.
            float& lap = laps.emplace_back();
            for (int seed = 1; seed <= Races; ++seed)
            {
                const std::optional<float> seconds = SecondsOfRace(body, seed);
                if (!seconds)
                    return state.SkipWithError("a kart didn't finish");
                // Adds this race's share of the mean over nine laps. For example, three races of
                // 90 s add 10 s each, which makes 30 s a lap.
                lap += *seconds / (Races * Laps);
            }
            // Cuts the text to five characters without rounding: 31.256 is written as "31.256000"
            // and shown as "31.25".
            label += " " + std::to_string(lap).substr(0, 5);
        }
    const auto [fastest, slowest] = std::ranges::minmax(laps);
    // How much slower the slowest kart is than the fastest: mean laps of 30 s and 33 s give 10.
    state.counters["value"] = 100 * (slowest / fastest - 1);
    state.SetLabel(label);
}
BENCHMARK(car_lap_spread_percent)->Iterations(1);
}    // namespace
