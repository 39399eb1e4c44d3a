// Random draws that a seed repeats on every machine.
#pragma once

#include <cstdint>

namespace engine
{
class Random
{
public:
    explicit Random(uint64_t seed = 1) { Seed(seed); }

    void Seed(uint64_t seed);
    int32_t Range(int32_t low, int32_t high);    // both ends can come up
    float Range(float low, float high);          // both ends can come up
    float Share() { return Range(0.0f, 1.0f); }

    // The one that the whole game draws from.
    static Random& Shared();

private:
    uint64_t Next();

    uint64_t m_State = 0;
};
}    // namespace engine
