// Random numbers that are the same on every machine for the same seed.
#pragma once

#include <cstdint>

namespace engine
{
class Random
{
public:
    explicit Random(uint64_t seed = 1) { Seed(seed); }

    void Seed(uint64_t seed);
    int32_t Range(int32_t low, int32_t high);    // both ends included
    float Range(float low, float high);          // both ends included
    float Fraction() { return Range(0.0f, 1.0f); }

    // The generator for whatever may affect a race, so that a seed reproduces the race. Visual
    // effects should use one of their own.
    static Random& Shared();

private:
    uint64_t Next();

    uint64_t m_State = 0;
};
}    // namespace engine
