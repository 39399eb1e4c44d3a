// How a race on J_02 goes for two players who have nothing but the keys: one only steers, the other
// also drifts and boosts. The first should end in the lower half, the second should win.
#include "engine/content/Content.h"
#include "engine/input/Input.h"
#include "game/context/YxGM.h"
#include "game/context/YxGameGlobals.h"
#include "game/devtools/Thumbs.h"
#include "game/race/IngameScene.h"
#include "game/vehicle/YxVehicleBase.h"

#include <benchmark/benchmark.h>

using namespace engine;
using namespace game;

namespace
{
constexpr double Frame = 1.0 / 60;
constexpr size_t Races = 5;

class Player
{
public:
    Player(Input& keys, const YxVehicleBase& car, bool isSkilled)
        : m_Keys(keys), m_Car(car), m_IsSkilled(isSkilled)
    {
    }

    void Play(const YxGM& race)
    {
        const bool isRacing = race.IsGameState(GameState::ON_GAME);
        const DrivingAdvice advice(m_Car);
        m_Keys.SetKey(Key::Left, isRacing && advice.steersLeft);
        m_Keys.SetKey(Key::Right, isRacing && advice.steersRight);
        if (!m_IsSkilled)
            return;
        Tap(Key::LeftShift, advice.beginsDrift);
        Tap(Key::V, advice.takesMomentBooster);
        Tap(Key::Space, !isRacing || advice.hasRoomToBoost);
    }

private:
    void Tap(Key key, bool wants) { m_Keys.SetKey(key, wants && !m_Keys.IsHeld(key)); }

    Input& m_Keys;
    const YxVehicleBase& m_Car;
    bool m_IsSkilled;
};

// As the camera behind the kart shows them.
bool SeesARival(const YxGM& race, const YxVehicleBase& car)
{
    return std::ranges::any_of(
        race.Vehicles(),
        [&](const Handle<YxVehicleBase>& other)
        {
            const glm::vec3 there = car.Object().PointToLocal(other->BodyPosition());
            return there.z > 1 && there.z < 60 && std::abs(there.x) < there.z + 4;
        });
}

struct Outcome
{
    int rank = 0;
    int boosts = 0;               // that the drift gauge has brought
    float shareWithRivals = 0;    // of the way from the grid through the first bend
};

Outcome Race(bool isSkilled, uint64_t seed)
{
    constexpr float AfterFirstBend = 400;    // metres
    constexpr double Longest = 300;          // seconds
    World world;
    Input keys(world);
    Content::SetFolder("content");
    StartOfflineRace(world, {.isFilmed = false, .seed = seed});
    world.RunFrame(Frame);
    world.RunFrame(Frame);
    const YxGM& race = *YxGameGlobals::m_ScriptGM;
    const YxVehicleBase& car = *YxGameGlobals::GetVehicleLOCAL();

    Player player(keys, car, isSkilled);
    int frames = 0;
    int framesWithRivals = 0;
    int boosts = 0;
    while (race.GetGameState() <= GameState::ON_GAME && world.Time().GameTime() < Longest)
    {
        const int stored = car.m_DriftGauge->m_DriftGaugeLevel;
        player.Play(race);
        world.RunFrame(Frame);
        boosts += car.m_DriftGauge->m_DriftGaugeLevel > stored;
        if (race.IsGameState(GameState::ON_GAME) &&
            car.m_Progress->m_CurrentDistance < AfterFirstBend)
        {
            ++frames;
            framesWithRivals += SeesARival(race, car);
        }
    }
    return {car.m_Progress->m_IsGoal ? car.m_Progress->m_FinalRank : car.m_Progress->m_RankCurrent,
            boosts, float(framesWithRivals) / float(frames)};
}

// With the seeds 1, 2, ...; each race is run once.
const std::vector<Outcome>& Outcomes(bool isSkilled)
{
    static std::vector<Outcome> known[2];
    std::vector<Outcome>& outcomes = known[isSkilled];
    while (outcomes.size() < Races)
        outcomes.push_back(Race(isSkilled, outcomes.size() + 1));
    return outcomes;
}

void ShowMean(benchmark::State& state, bool isSkilled, int Outcome::*figure, std::string label)
{
    float sum = 0;
    label += ", in five races:";
    for (auto _ : state)
        for (const Outcome& outcome : Outcomes(isSkilled))
        {
            sum += float(outcome.*figure);
            label += " " + std::to_string(outcome.*figure);
        }
    state.counters["value"] = sum / Races;
    state.SetLabel(label);
}

void rank_by_steering(benchmark::State& state)
{
    ShowMean(state, false, &Outcome::rank, "of 6");
}
BENCHMARK(rank_by_steering)->Iterations(1);

void rank_by_drifting(benchmark::State& state)
{
    ShowMean(state, true, &Outcome::rank, "of 6");
}
BENCHMARK(rank_by_drifting)->Iterations(1);

// A boost of the third level takes three.
void boosts_by_drifting(benchmark::State& state)
{
    ShowMean(state, true, &Outcome::boosts, "in three laps");
}
BENCHMARK(boosts_by_drifting)->Iterations(1);

void rivals_in_sight(benchmark::State& state)
{
    for (auto _ : state)
        state.counters["value"] = 100 * Outcomes(false).front().shareWithRivals;
    state.SetLabel("% of the time until the first bend is behind");
}
BENCHMARK(rivals_in_sight)->Iterations(1);
}    // namespace
