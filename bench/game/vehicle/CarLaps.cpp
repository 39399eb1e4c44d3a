// Compares all karts and drivers: none should be the best at everything, and each should be the
// best choice for something. A simulated player races with each of them on every track, using only
// the keys; the computer also drives each kart round J_02.
#include "bench/game/track/ShippedTracks.h"
#include "bench/game/vehicle/KeyRace.h"
#include "engine/base/Format.h"
#include "engine/content/Content.h"
#include "game/data/YxCSVDataPool.h"
#include "game/race/IngameScene.h"
#include "game/race/YxGameMaster.h"
#include "game/vehicle/YxVehicleRemoteController.h"

#include <benchmark/benchmark.h>

using namespace game;

namespace
{
constexpr int ComputerRaceCount = 3;
constexpr int Laps = 3;

// Looks up the scene in the current world. The scene must already be loaded, as front() needs at
// least one.
YxGameMaster& Master()
{
    return engine::World::Get().FindComponents<IngameScene>().front()->Master();
}

// Lets a computer driver race with this kart, and returns its time. Null if it doesn't finish.
std::optional<float> TimeComputerRace(int body, uint64_t seed)
{
    constexpr double Frame = 1.0 / 60;
    constexpr double MaxRaceSeconds = 400;
    engine::World world;
    StartOfflineRace(world, {.laps = Laps,
                             .isPlayerComputerDriven = true,
                             .drivers = {},
                             .isShown = false,
                             .showsStartFilm = false,
                             .seed = seed});
    // This listener runs after the race's own listener, and before the karts are created.
    const engine::Callback<engine::Scene&> choose([body](engine::Scene&)
                                                  { Master().m_Grid.m_BODY_ID = body; });
    world.SceneLoaded.Add(choose);
    // The limit applies to the world's time, which also includes the wait before the start.
    while (world.Time().GameTime() < MaxRaceSeconds)
    {
        world.RunFrame(Frame);
        // Also checks the kart's code, so that a time is never credited to the wrong kart: if the
        // choice had no effect, the result is null.
        for (const YxVehicleRemoteController* car : Master().Cars())
            if (car->m_Progress->m_IsGoal && car->m_CarPartsInfo->i_code == body)
                return Master().GetRaceTime();
    }
    return std::nullopt;
}

// Loads the tables again on every call. The loops below call it for each id, and are done with a
// row before they ask for the next one.
const YxCSVDataPool& Tables()
{
    engine::Content::SetFolder("content");
    YxCSVDataPool::Init().LoadAllData();
    return YxCSVDataPool::Init();
}

// Ids must run from 1 without gaps, as the first missing id ends the list. The name of kart 1 is
// therefore at index 0.
std::vector<std::string> NamesOfKarts()
{
    std::vector<std::string> names;
    for (int id = 1; const tagCarPartsInfo* row = Tables().IfCarParts.data().Find(id); ++id)
        names.push_back(row->s_name);
    return names;
}

// Works like NamesOfKarts: the driver with id n is at index n - 1.
std::vector<std::string> NamesOfDrivers()
{
    std::vector<std::string> names;
    for (int id = 1; const tagCharacter* row = Tables().IfCharacter.data().Find(id); ++id)
        names.push_back(row->s_Name);
    return names;
}

// Runs one race per combination unless RACES says otherwise, because the combinations multiply:
// CompareChoices alone needs three driving styles for each kart or driver on each track.
float MeanKeyRaceSeconds(const KeyRace& race)
{
    return MeanOf(race, RaceCountOr(1), &Outcome::seconds);
}

// How much longer the slowest takes than the fastest, in percent: times of 60 and 63 s give 5. The
// list must not be empty.
double SpreadOf(const std::vector<float>& seconds)
{
    const auto [fastest, slowest] = std::ranges::minmax(seconds);
    return 100 * (slowest / fastest - 1);
}

void car_lap_spread_percent(benchmark::State& state)
{
    const std::vector<std::string> names = NamesOfKarts();
    const std::vector<std::string> tracks = ShippedTracks();
    std::vector<float> computerLapSeconds;
    std::vector<float> keyRaceSeconds;
    std::string label = "% apart; s per lap (computer) and per race (keys):";
    for (auto _ : state)
        for (int kart = 1; kart <= std::ssize(names); ++kart)
        {
            // A new element that starts at 0 and is summed up in place. The reference is valid
            // until the next kart adds another element.
            float& lap = computerLapSeconds.emplace_back();
            for (int seed = 1; seed <= ComputerRaceCount; ++seed)
            {
                const std::optional<float> seconds = TimeComputerRace(kart, seed);
                // A kart without a time would distort the spread, so the whole comparison is given
                // up.
                if (!seconds)
                    return state.SkipWithError("a kart didn't finish");
                // Three races of three laps each contribute a ninth of their time, so the sum is
                // the mean time per lap.
                lap += *seconds / (ComputerRaceCount * Laps);
            }
            // Unlike the computer's figure, this is the time of a whole race, averaged over the
            // tracks. The two lists are never mixed, as each has its own spread.
            float& race = keyRaceSeconds.emplace_back();
            for (const std::string& track : tracks)
                race += MeanKeyRaceSeconds({.track = track, .kart = kart}) / float(tracks.size());
            label += engine::Format(" {0} {1:0.0} {2:0.0}", names[kart - 1], lap, race);
        }
    // Reports the larger of the two spreads, so karts must be balanced for the computer as well as
    // for the keys to get a low value.
    state.counters["value"] = std::max(SpreadOf(computerLapSeconds), SpreadOf(keyRaceSeconds));
    state.SetLabel(label);
}
BENCHMARK(car_lap_spread_percent)->Iterations(1);

// `choice` points to the field of KeyRace that varies, kart or driver. The other one keeps its
// default of 1, so that only one thing differs between the races.
void CompareChoices(benchmark::State& state, const std::string& track, int KeyRace::*choice,
                    const std::vector<std::string>& names)
{
    std::vector<float> boosting;
    std::string label = "% apart; s by steering, drifting, boosting:";
    for (auto _ : state)
        for (int id = 1; id <= std::ssize(names); ++id)
        {
            KeyRace race{.track = track};
            race.*choice = id;
            const auto seconds = [&](DrivingStyle drivingStyle)
            {
                race.drivingStyle = drivingStyle;
                return MeanKeyRaceSeconds(race);
            };
            // Only the times with boosts decide the value. The other two styles are just shown in
            // the label.
            boosting.push_back(seconds(DrivingStyle::Boosts));
            label += engine::Format(" {0} {1:0.0} {2:0.0} {3:0.0}", names[id - 1],
                                    seconds(DrivingStyle::Steers), seconds(DrivingStyle::Drifts),
                                    boosting.back());
        }
    state.counters["value"] = SpreadOf(boosting);
    state.SetLabel(label);
}

// Each function keeps its own copy of the track's name, as it runs long after this loop has ended.
// It also looks up the names of karts or drivers itself, so the tables are only loaded for
// benchmarks that are run.
const bool s_AreTracksListed = []
{
    for (const std::string& track : ShippedTracks())
    {
        benchmark::RegisterBenchmark(
            ("karts_" + track).c_str(), [track](benchmark::State& state)
            { CompareChoices(state, track, &KeyRace::kart, NamesOfKarts()); })
            ->Iterations(1);
        benchmark::RegisterBenchmark(
            ("drivers_" + track).c_str(), [track](benchmark::State& state)
            { CompareChoices(state, track, &KeyRace::driver, NamesOfDrivers()); })
            ->Iterations(1);
    }
    return true;
}();
}    // namespace
