/*
 * Draws each number from one 64-bit state that Next advances, so results depend on the seed and
 * the order of calls.
 */
#include "engine/math/Random.h"

#include <algorithm>

namespace engine
{
void Random::Seed(uint64_t seed)
{
    m_State = seed;
}

// SplitMix64: any seed is good, and the numbers only repeat after 2^64 calls.
uint64_t Random::Next()
{
    uint64_t value = m_State += 0x9E3779B97F4A7C15u;
    value = (value ^ (value >> 30)) * 0xBF58476D1CE4E5B9u;
    value = (value ^ (value >> 27)) * 0x94D049BB133111EBu;
    return value ^ (value >> 31);
}

int32_t Random::Range(int32_t low, int32_t high)
{
    if (low > high)
        std::swap(low, high);
    const uint64_t count = static_cast<uint64_t>(int64_t(high) - low) + 1;
    // Scales 32 random bits to 0..count - 1. For 1 to 6, a draw of 2^31 gives 6 / 2 = 3, so 4.
    return static_cast<int32_t>(low + static_cast<int64_t>((Next() >> 32) * count >> 32));
}

float Random::Range(float low, float high)
{
    const float fraction = static_cast<float>(Next() >> 40) / static_cast<float>((1 << 24) - 1);
    return low + (high - low) * fraction;
}

Random& Random::Shared()
{
    static Random shared;
    return shared;
}
}    // namespace engine
