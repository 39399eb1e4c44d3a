// Random decisions with a given probability.
#pragma once

#include "engine/math/Random.h"

#include <chrono>
#include <utility>
#include <vector>

namespace game
{
// Takes a probability from 0 to 1.
inline bool RandomPercent(float chance)
{
    return engine::Random::Shared().Fraction() < chance;
}

inline bool RandomPercent(int percent)
{
    return engine::Random::Shared().Range(0, 99) < percent;
}
inline bool CheckSuccessOrFailByIntPercent(int percent)
{
    return RandomPercent(percent);
}
inline bool CheckSuccessOrFailByFloatPercent(float percent)
{
    return engine::Random::Shared().Range(0.0f, 100.0f) < percent || percent >= 100;
}

// Moves the elements into a new list in random order. Doesn't use the game's shared random
// generator.
template <class T> std::vector<T> GetShuffleList(std::vector<T>& list)
{
    engine::Random random(uint64_t(std::chrono::steady_clock::now().time_since_epoch().count()));
    std::vector<T> shuffled = std::exchange(list, {});
    for (int32_t last = int32_t(shuffled.size()) - 1; last > 0; --last)
        std::iter_swap(shuffled.begin() + last, shuffled.begin() + random.Range(0, last));
    return shuffled;
}
}    // namespace game
