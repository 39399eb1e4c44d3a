// Race results of players who only use the keys. On every track, those who only steer should finish
// in the lower half, and those who also drift and boost should win. Drifts and boosters must always
// gain time, and resets never.
#include "bench/game/track/ShippedTracks.h"
#include "bench/game/vehicle/KeyRace.h"

#include "engine/base/Format.h"

#include <benchmark/benchmark.h>

namespace
{
// Shortens the calls below: first kart, first driver, and five races unless RACES is set.
template <class Figure>
float MeanOf(const std::string& track, DrivingStyle drivingStyle, Figure Outcome::*figure)
{
    return MeanOf({.track = track, .drivingStyle = drivingStyle}, RaceCountOr(5), figure);
}

// Shows the rank on each track in the label, and the mean over the tracks as the value. The sum
// isn't cleared between iterations, so this must be registered with a single one.
void ShowRank(benchmark::State& state, DrivingStyle drivingStyle)
{
    const std::vector<std::string> tracks = ShippedTracks();
    float sum = 0;
    std::string label = "of 6:";
    for (auto _ : state)
        for (const std::string& track : tracks)
        {
            const float rank = MeanOf(track, drivingStyle, &Outcome::rank);
            sum += rank;
            label += engine::Format(" {0} {1:0.0}", track, rank);
        }
    state.counters["value"] = sum / float(tracks.size());
    state.SetLabel(label);
}

void rank_by_steering(benchmark::State& state)
{
    ShowRank(state, DrivingStyle::Steers);
}
BENCHMARK(rank_by_steering)->Iterations(1);

// Despite the name, these players use the style Boosts, so they also fire both kinds of boost.
void rank_by_drifting(benchmark::State& state)
{
    ShowRank(state, DrivingStyle::Boosts);
}
BENCHMARK(rank_by_drifting)->Iterations(1);

// How many stored boosts drifting earns. A third-level boost takes three of them.
void boosts_by_drifting(benchmark::State& state)
{
    // Uses the same races as rank_by_drifting does for this track, so whichever runs second gets
    // the known outcomes.
    for (auto _ : state)
        state.counters["value"] = MeanOf("J_02", DrivingStyle::Boosts, &Outcome::boosts);
    state.SetLabel("in three laps");
}
BENCHMARK(boosts_by_drifting)->Iterations(1);

// Players who only steer are observed here. A fraction of 0.25 is shown as 25.
void rivals_in_sight(benchmark::State& state)
{
    for (auto _ : state)
        state.counters["value"] =
            100 * MeanOf("J_02", DrivingStyle::Steers, &Outcome::rivalInViewFraction);
    state.SetLabel("% of the time until after the first bend");
}
BENCHMARK(rivals_in_sight)->Iterations(1);

void ShowSeconds(benchmark::State& state, const std::string& track)
{
    const auto seconds = [&](DrivingStyle drivingStyle)
    { return MeanOf(track, drivingStyle, &Outcome::seconds); };
    // Only the time with boosts is the benchmark's value. The other styles are needed for the
    // comparison, and run after the loop.
    float boosting = 0;
    for (auto _ : state)
        boosting = seconds(DrivingStyle::Boosts);
    const float drifting = seconds(DrivingStyle::Drifts);
    const float steering = seconds(DrivingStyle::Steers);
    const float resetting = seconds(DrivingStyle::Resets);
    const std::string others = engine::Format("s by boosting, {0:0.0} by drifting, {1:0.0} by "
                                              "steering, {2:0.0} by drifting and resetting",
                                              drifting, steering, resetting);
    state.counters["value"] = boosting;
    state.SetLabel(others);
    // Equal times pass. Resetting is compared with drifting rather than boosting, because the
    // style Resets doesn't fire stored boosts either; the resets are then the only difference.
    if (boosting > drifting || drifting > steering || drifting > resetting)
        state.SkipWithError(engine::Format("{0:0.0} {1}", boosting, others).c_str());
}

// One benchmark per track, such as "seconds_by_keys_J_02", registered before main runs. The name
// of the track is passed on to ShowSeconds.
const bool s_AreTracksListed = []
{
    for (const std::string& track : ShippedTracks())
        benchmark::RegisterBenchmark(("seconds_by_keys_" + track).c_str(), ShowSeconds, track)
            ->Iterations(1);
    return true;
}();
}    // namespace
