// Races of a player who has nothing but the keys, against five computer drivers.
#pragma once

#include <cstdint>
#include <string>
#include <vector>

enum class Manner
{
    Steers,
    Drifts,    // and takes the boost that a drift earns
    Boosts,    // drifts, and fires the boosters that the gauge has stored
    Resets,    // drifts, and resets once a lap, where that puts him furthest ahead
};

struct KeyRace
{
    std::string track = "J_02";
    Manner manner = Manner::Boosts;
    int kart = 1;
    int driver = 1;
    uint64_t seed = 1;
};

struct Outcome
{
    float seconds = 0;
    int rank = 0;
    int boosts = 0;               // that the drift gauge has brought
    float shareWithRivals = 0;    // of the way from the grid through the first bend
};

Outcome OutcomeOf(const KeyRace& race);

// With the seeds 1, 2, ...; each race is run once.
const std::vector<Outcome>& OutcomesOf(KeyRace race, int races);

template <class Figure> float MeanOf(const KeyRace& race, int races, Figure Outcome::*figure)
{
    float sum = 0;
    for (const Outcome& outcome : OutcomesOf(race, races))
        sum += float(outcome.*figure);
    return sum / float(races);
}

// RACES in the environment asks for longer series: chance alone makes a second of a race.
int RacesOr(int usual);
