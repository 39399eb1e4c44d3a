// A thousand short races in one process, on all tracks and in both modes. Each must finish, and no
// car may stand still for long unless an item holds it. Shows how much memory use has grown. This
// takes minutes, so ./measure only runs it by name.
#include "bench/Process.h"
#include "bench/Timing.h"
#include "bench/game/track/ShippedTracks.h"
#include "engine/base/Log.h"
#include "engine/base/System.h"
#include "engine/content/Content.h"
#include "game/context/YxGameGlobals.h"
#include "game/race/IngameScene.h"
#include "game/race/YxGameMaster.h"
#include "game/vehicle/YxVehicleRemoteController.h"

#include <unistd.h>

using namespace game;

namespace
{
constexpr int Races = 1000;
constexpr int RacesToWarmUp = 20;
constexpr double Frame = 1.0 / 60;
constexpr double MaxRaceSeconds = 400;
constexpr double MaxStandSeconds = 10;

// Measures how long a car has stayed in one place, not counting the time that items hold it there.
class StandstillTimer
{
public:
    double StandstillSeconds(const YxVehicleRemoteController& car)
    {
        // In metres. A car that is stuck against a wall still moves, but less than this.
        constexpr float MaxStandstillMetres = 2;
        const glm::vec3 position = car.BodyPosition();
        if (glm::distance(position, m_LastPosition) > MaxStandstillMetres ||
            car.m_Progress->m_IsGoal)
        {
            m_LastPosition = position;
            m_StandstillSeconds = 0;
        }
        else if (!car.m_Patterns.HasItemEffects())
            m_StandstillSeconds += Frame;
        return m_StandstillSeconds;
    }

private:
    glm::vec3 m_LastPosition{0};
    double m_StandstillSeconds = 0;
};

RaceSettings SettingsOf(int race)
{
    static const std::vector<std::string> tracks = ShippedTracks();
    const size_t trackIndex = size_t(race) / 2;
    return {.track = tracks[trackIndex % tracks.size()],
            .mode = race % 2 == 0 ? eGameMode::SPEED : eGameMode::ITEMTEAM,
            .laps = 1,
            .isPlayerComputerDriven = true,
            .isShown = false,
            .showsStartFilm = false,
            .seed = race};
}

// Runs a race and describes what went wrong, if anything.
std::optional<std::string> RunRace(engine::World& world, const RaceSettings& settings)
{
    StartOfflineRace(world, settings);
    world.RunFrame(Frame);
    const auto& master = static_cast<const YxGameMaster&>(*YxGameGlobals::m_ScriptGM);
    std::map<int, StandstillTimer> standstillTimers;    // by slot
    for (double seconds = 0; seconds < MaxRaceSeconds; seconds += Frame)
    {
        world.RunFrame(Frame);
        if (master.GetGameState() >= GameState::ENDING)
            return std::nullopt;
        if (!master.IsGameState(GameState::ON_GAME))
            continue;
        for (const YxVehicleRemoteController* car : master.Cars())
            if (standstillTimers[car->m_PlayerSlot].StandstillSeconds(*car) > MaxStandSeconds)
            {
                const glm::vec3 position = car->BodyPosition();
                return engine::Format("the car in slot {0} stands still at ({1:0.0}, {2:0.0}, "
                                      "{3:0.0}), {4:0} s after the start",
                                      car->m_PlayerSlot, position.x, position.y, position.z,
                                      master.GetRaceTime());
            }
    }
    return "the race doesn't end";
}

void endurance(benchmark::State& state)
{
    // Null if any race had a fault.
    static const std::optional<double> growth = []() -> std::optional<double>
    {
        engine::Content::SetFolder("content");
        engine::World world;
        double megabytesWhenWarm = 0;
        int faultCount = 0;
        for (int race = 1; race <= Races; ++race)
        {
            const RaceSettings settings = SettingsOf(race);
            if (const std::optional<std::string> fault = RunRace(world, settings))
            {
                ++faultCount;
                engine::Warn(engine::Format("race {0}, {1} on {2}: {3}", race,
                                            engine::EnumName(*settings.mode), settings.track,
                                            *fault));
            }
            engine::Content::ReleaseUnused();    // as the game does after each race
            engine::ReturnFreedMemory();
            if (race == RacesToWarmUp)
                megabytesWhenWarm = MegabytesOf(getpid(), "VmRSS");
        }
        if (faultCount > 0)
            return std::nullopt;
        return 100 * (MegabytesOf(getpid(), "VmRSS") / megabytesWhenWarm - 1);
    }();
    if (!growth)
        return state.SkipWithError("some races failed: see above");
    Show(state, *growth, "% more memory than after 20 races");
}
BENCHMARK(endurance)->Iterations(1);
}    // namespace
