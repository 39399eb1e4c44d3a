// Six computer drivers race 20 laps on each track: how often a car is reset, and where. Fails if a
// lap isn't counted or a car gets stuck. Set TRACK_SEED in the environment for a different race.
#include "bench/game/track/ShippedTracks.h"
#include "engine/content/Content.h"
#include "game/context/YxGameGlobals.h"
#include "game/race/IngameScene.h"
#include "game/race/YxGameMaster.h"
#include "game/track/YxTrackSystem.h"
#include "game/vehicle/YxVehicleRemoteController.h"

#include <benchmark/benchmark.h>

using namespace game;

namespace
{
constexpr double Frame = 1.0 / 60;
constexpr int Laps = 20;

// Follows one car frame by frame, and measures its distance independently of the lap count.
class CarMonitor
{
public:
    // Returns a description of a failure, or an empty string.
    std::string Update(const YxVehicleBase& car, float now, std::vector<int>& resets)
    {
        constexpr float MaxStaySeconds = 12;    // time allowed for the next 20 m, in seconds
        YxTrackSystem& track = *YxGameGlobals::m_ScriptTrackM;
        const float lap = track.GetLapDistance();
        const float metres = track.GetDistanceFromStartOnOneLap(car.Object());
        // The remainder folds the step into half a lap either way, so crossing the start line adds
        // no jump: on a lap of 1000 m, going from 990 to 5 gives -985, which becomes 15. Driving
        // backwards subtracts. The first call measures from 0, so a car waiting 10 m behind the
        // line starts at -10.
        m_MetresDriven += std::remainder(metres - std::exchange(m_PreviousDistance, metres), lap);
        // Counts a reset only in the frame where physics becomes disabled, not in every frame that
        // it stays so. The flag starts as true, so a car that is already disabled at the first
        // call isn't counted.
        if (!std::exchange(m_IsPhysicsDisabled, car.m_Stops->m_OnPhysicsDisable) &&
            m_IsPhysicsDisabled)
            resets.push_back(static_cast<int>(metres));
        // Progress is measured from the furthest mark, so a car that shuttles back and forth
        // within 20 m still counts as stuck.
        if (m_MetresDriven > m_MaxMetresDriven + 20)
        {
            m_MaxMetresDriven = m_MetresDriven;
            m_LastProgressTime = now;
        }
        if (now - m_LastProgressTime > MaxStaySeconds)
            return "a driver is stuck at " + std::to_string(static_cast<int>(metres)) + " m";
        // Compares the measured distance with the track's own lap count. If that count is 2, the
        // check fails beyond 3.1 laps; the extra tenth leaves room for a count that changes
        // slightly after the line.
        if (m_MetresDriven > (track.GetLapCount(car.Object()) + 1.1f) * lap)
            return "a lap was not counted";
        return "";
    }
    float MetresDriven() const { return m_MetresDriven; }

private:
    float m_PreviousDistance = 0;
    float m_MetresDriven = 0;
    float m_MaxMetresDriven = 0;
    float m_LastProgressTime = 0;
    bool m_IsPhysicsDisabled = true;
};

void ShowResets(benchmark::State& state, const std::string& name)
{
    engine::World world;
    engine::Content::SetFolder("content");
    const char* const seed = std::getenv("TRACK_SEED");
    // The race is set to 40 laps, although the loop below stops once the slowest car has driven
    // 20, so that faster cars can keep racing until then. Without TRACK_SEED the seed is 1.
    StartOfflineRace(world, {.track = name,
                             .laps = 2 * Laps,
                             .hasPlayer = false,
                             .drivers = {1, 2, 3, 4, 5, 6},
                             .isShown = false,
                             .showsStartFilm = false,
                             .seed = seed ? std::atoi(seed) : 1});
    // Runs at least one frame before reading m_ScriptGM, then continues until the cars may drive,
    // so the monitors never see the wait before the start.
    do
        world.RunFrame(Frame);
    while (!YxGameGlobals::m_ScriptGM->IsGameState(GameState::ON_GAME));
    const auto& master = static_cast<const YxGameMaster&>(*YxGameGlobals::m_ScriptGM);

    // Indexed by m_PlayerSlot, so the six slots must be 0 to 5.
    std::array<CarMonitor, 6> monitors;
    std::vector<int> resets;
    std::string fault;
    const float targetMetres = Laps * YxGameGlobals::m_ScriptTrackM->GetLapDistance();
    // One iteration is a whole race. It ends at the first fault, or when even the car with the
    // shortest distance has reached the target.
    for (auto _ : state)
        while (fault.empty() &&
               std::ranges::min(monitors, {}, &CarMonitor::MetresDriven).MetresDriven() <
                   targetMetres)
        {
            world.RunFrame(Frame);
            for (const YxVehicleRemoteController* car : master.Cars())
                fault += monitors[car->m_PlayerSlot].Update(*car, master.GetRaceTime(), resets);
        }
    if (!fault.empty())
        state.SkipWithError(fault.c_str());

    // Sorting puts resets at the same place next to each other in the label, such as "in 1500 s,
    // at metres 40 812 815".
    std::ranges::sort(resets);
    std::string label = "in " + std::to_string(static_cast<int>(master.GetRaceTime())) + " s";
    for (size_t i = 0; i < resets.size(); ++i)
        label += (i == 0 ? ", at metres " : " ") + std::to_string(resets[i]);
    state.counters["value"] = static_cast<double>(resets.size());
    state.SetLabel(label);
}

// Registers one benchmark per track while the program initialises, before main runs. The working
// directory must therefore already contain content/ at startup.
const bool s_AreTracksListed = []
{
    for (const std::string& name : ShippedTracks())
        benchmark::RegisterBenchmark(("track_resets_" + name).c_str(), ShowResets, name)
            ->Iterations(1);
    return true;
}();
}    // namespace
