// Whole races of six computer drivers over three laps of J_02, without graphics and sound: a speed
// race and an item race.
#include "engine/content/Content.h"
#include "game/context/YxGameGlobals.h"
#include "game/race/IngameScene.h"
#include "game/race/YxGameMaster.h"
#include "game/track/YxTrackSystem.h"
#include "game/vehicle/YxVehicleRemoteController.h"

#include <benchmark/benchmark.h>

#include <cstring>
#include <ctime>
#include <sys/resource.h>

using namespace game;

namespace
{
constexpr double Frame = 1.0 / 60;
// Must match the number of drivers in the settings below. It is also the size of `laps`, which is
// indexed by slot.
constexpr int Drivers = 6;

double CpuSeconds()
{
    // std::clock counts the processor time of this process, so time spent waiting for other
    // programs doesn't distort the result.
    return double(std::clock()) / CLOCKS_PER_SEC;
}

// The lap times of one car. `Update` must be called each frame.
struct LapTimes
{
    std::vector<float> seconds;
    float last = 0;

    void Update(int laps, float now)
    {
        // Adds at most one lap per call. If the lap count becomes 1 at 31.5 s and 2 at 62 s, the
        // laps are 31.5 s and 30.5 s.
        if (laps > int(seconds.size()))
        {
            seconds.push_back(now - last);
            last = now;
        }
    }
};

int FinisherCount(const YxGameMaster& master)
{
    int finishers = 0;
    for (const YxVehicleRemoteController* car : master.Cars())
        finishers +=
            YxGameGlobals::m_ScriptTrackM->GetLapCount(car->Object()) >= master.m_TotalLaps;
    return finishers;
}

// The constructor runs an entire race, and the fields hold its results. With `waitsForAll`, the
// race goes on until all six drivers are home or the time limit is reached.
struct RaceRun
{
    double raceSeconds = 0;
    double cpuSeconds = 0;
    double slowestFrameSeconds = 0;    // CPU seconds of the slowest frame after the start signal
    int finishers = 0;
    uint32_t checksum = 2166136261u;
    std::array<LapTimes, Drivers> laps;

    explicit RaceRun(eGameMode mode, bool waitsForAll = false)
    {
        engine::World world;
        engine::Content::SetFolder("content");
        RaceSettings settings;
        settings.mode = mode;
        settings.hasPlayer = false;
        settings.drivers = {1, 2, 3, 4, 5, 6};
        settings.isShown = false;
        settings.showsStartFilm = false;
        // A fixed seed makes the races repeatable. ShowSpeed relies on this when it compares the
        // checksums of two runs.
        settings.seed = 1;
        StartOfflineRace(world, settings);
        // The game master is used right after this frame, so it must exist by then. This frame
        // counts towards neither the race time nor the CPU time.
        world.RunFrame(Frame);
        auto& master = static_cast<YxGameMaster&>(*YxGameGlobals::m_ScriptGM);

        constexpr double MaxRaceSeconds = 600;
        while (raceSeconds < MaxRaceSeconds && master.GetGameState() < GameState::ENDING)
        {
            const double before = CpuSeconds();
            world.RunFrame(Frame);
            const double taken = CpuSeconds() - before;
            raceSeconds += Frame;
            cpuSeconds += taken;
            // Stops the countdown again after each frame, because it may start in any frame while
            // drivers are still on the track.
            if (waitsForAll && FinisherCount(master) < Drivers)
                master.Stop(&RaceGoal::CoroutineRetireCount);
            else if (waitsForAll)
                break;
            // The frames before the start signal count towards the total times above, but not
            // towards the slowest frame or the laps.
            if (!master.IsGameState(GameState::ON_GAME))
                continue;
            slowestFrameSeconds = std::max(slowestFrameSeconds, taken);
            for (const YxVehicleRemoteController* car : master.Cars())
                laps[car->m_PlayerSlot].Update(
                    YxGameGlobals::m_ScriptTrackM->GetLapCount(car->Object()),
                    master.GetRaceTime());
        }
        finishers = FinisherCount(master);
        // The order of the cars affects the checksum, so the same positions in another order give
        // another value.
        for (const YxVehicleRemoteController* car : master.Cars())
            AddToChecksum(car->BodyPosition());
    }

    // Mixes in the exact bytes of a position with the steps of 32-bit FNV-1a: XOR first, then
    // multiply, where overflow wraps round. Even a difference in the last bit of a coordinate will
    // normally change the checksum.
    void AddToChecksum(const glm::vec3& position)
    {
        unsigned char bytes[sizeof position];
        std::memcpy(bytes, &position, sizeof position);
        for (const unsigned char byte : bytes)
            checksum = (checksum ^ byte) * 16777619u;
    }
};

// Runs one race per mode on first use and keeps it, so that several benchmarks can show different
// figures from the same race. References stay valid, as adding to a std::map doesn't move its
// elements.
const RaceRun& FirstRun(eGameMode mode = eGameMode::SPEED)
{
    static std::map<eGameMode, RaceRun> runs;
    return runs.try_emplace(mode, mode).first->second;
}

// Shows a figure that was worked out beforehand. The empty loop is there because the library
// expects it to run.
void Show(benchmark::State& state, double value, const std::string& unit)
{
    for (auto _ : state)
        ;
    state.counters["value"] = value;
    state.SetLabel(unit);
}

// The retirement countdown may end an item race before the last drivers finish. In that case,
// checks that they finish in a second run without the countdown.
bool DoAllFinish(eGameMode mode)
{
    // The second race runs only if the first one, in item mode, left drivers unfinished.
    return FirstRun(mode).finishers == Drivers ||
           (mode == eGameMode::ITEMTEAM && RaceRun(mode, true).finishers == Drivers);
}

void ShowSpeed(benchmark::State& state, eGameMode mode)
{
    // Always a new race, compared with the stored one to show that equal settings give equal
    // results. The speed is taken from this run: 300 s of racing in 10 s of CPU time gives 30.
    const RaceRun run(mode);
    if (run.checksum != FirstRun(mode).checksum)
        state.SkipWithError("the same race ended differently");
    else if (!DoAllFinish(mode))
        state.SkipWithError("not all drivers finished");
    Show(state, run.raceSeconds / run.cpuSeconds, "race s/CPU s");
}

void ShowChecksum(benchmark::State& state, eGameMode mode)
{
    // The text needs 11 characters: eight digits, two brackets and the final zero.
    char text[16];
    std::snprintf(text, sizeof text, "(%08x)", FirstRun(mode).checksum);
    Show(state, FirstRun(mode).checksum, text);
}

void race_speed(benchmark::State& state)
{
    ShowSpeed(state, eGameMode::SPEED);
}
BENCHMARK(race_speed)->Iterations(1);

// The total cost of six karts per physics step.
void kart_step_ms(benchmark::State& state)
{
    const RaceRun& run = FirstRun();
    // CPU time per second of racing, times the length of a step: 6 s for a race of 300 s is 0.02,
    // so a step of 0.01 s would cost 0.2 ms.
    Show(state, run.cpuSeconds / run.raceSeconds * engine::Clock::StandardStep * 1000, "ms");
}
BENCHMARK(kart_step_ms)->Iterations(1);

void race_slowest_step_ms(benchmark::State& state)
{
    Show(state, FirstRun().slowestFrameSeconds * 1000, "ms");
}
BENCHMARK(race_slowest_step_ms)->Iterations(1);

void race_memory_mb(benchmark::State& state)
{
    // Makes sure that a race has run, even if this benchmark is run by itself.
    FirstRun();
    rusage usage;
    getrusage(RUSAGE_SELF, &usage);
    // Linux gives this in kilobytes. It is the peak of the whole process, so benchmarks that ran
    // earlier count too.
    Show(state, double(usage.ru_maxrss) / 1024, "MB");
}
BENCHMARK(race_memory_mb)->Iterations(1);

void race_checksum(benchmark::State& state)
{
    ShowChecksum(state, eGameMode::SPEED);
}
BENCHMARK(race_checksum)->Iterations(1);

void item_race_speed(benchmark::State& state)
{
    ShowSpeed(state, eGameMode::ITEMTEAM);
}
BENCHMARK(item_race_speed)->Iterations(1);

void item_race_slowest_step_ms(benchmark::State& state)
{
    Show(state, FirstRun(eGameMode::ITEMTEAM).slowestFrameSeconds * 1000, "ms");
}
BENCHMARK(item_race_slowest_step_ms)->Iterations(1);

void item_race_checksum(benchmark::State& state)
{
    ShowChecksum(state, eGameMode::ITEMTEAM);
}
BENCHMARK(item_race_checksum)->Iterations(1);

// Shows a driver's fastest lap. The label also lists all laps.
void ShowLaps(benchmark::State& state, int driver)
{
    const std::vector<float>& laps = FirstRun().laps[driver].seconds;
    std::string all = "s:";
    for (const float lap : laps)
        all += " " + std::to_string(lap).substr(0, 5);
    // A driver who completed no lap shows 0, as there is no smallest element to read.
    Show(state, laps.empty() ? 0 : *std::ranges::min_element(laps), all);
}

// Registers one benchmark per driver before main. The names count from 1 but the slots from 0, so
// race_lap_1 shows slot 0.
const bool s_AreLapsListed = []
{
    for (int driver = 0; driver < Drivers; ++driver)
        benchmark::RegisterBenchmark(("race_lap_" + std::to_string(driver + 1)).c_str(), ShowLaps,
                                     driver)
            ->Iterations(1);
    return true;
}();
}    // namespace
