// Races of a simulated player who only uses the keys, against five computer drivers.
#pragma once

#include <cstdint>
#include <string>
#include <vector>

enum class DrivingStyle
{
    Steers,
    Drifts,    // also fires the boost that is available right after each drift
    Boosts,    // drifts, and fires both the boosts after drifts and those stored by the gauge
    Resets,    // drifts, and resets the kart once a lap where that moves it furthest forward
};

struct KeyRace
{
    std::string track = "J_02";
    DrivingStyle drivingStyle = DrivingStyle::Boosts;
    int kart = 1;
    int driver = 1;
    uint64_t seed = 1;
};

struct Outcome
{
    float seconds = 0;
    int rank = 0;
    int boosts = 0;    // earned through the drift gauge
    // Fraction of the time with a rival in view, measured from the start until after the first
    // bend.
    float rivalInViewFraction = 0;
};

Outcome RunRace(const KeyRace& race);

// Returns at least `races` outcomes, for the seeds 1, 2, ... Repeated calls reuse known outcomes.
const std::vector<Outcome>& OutcomesOf(KeyRace race, int races);

template <class Figure> float MeanOf(const KeyRace& race, int races, Figure Outcome::*figure)
{
    float sum = 0;
    for (const Outcome& outcome : OutcomesOf(race, races))
        sum += float(outcome.*figure);
    return sum / float(races);
}

// Returns the environment variable RACES, or `defaultCount`. More races give a more reliable
// average: chance alone changes a race's time by a second.
int RaceCountOr(int defaultCount);
