// Interpolation and other arithmetic for floats and integers. Unlike engine::Lerp, LinLerp
// extrapolates if the fraction is below 0 or above 1. For integers, LinLerp truncates the step
// toward zero.
#pragma once

#include "engine/math/Math.h"

#include <cmath>
#include <numbers>

namespace game::CMath
{
inline float LinLerp(float from, float to, float fraction)
{
    return (to - from) * fraction + from;
}
inline int32_t LinLerp(int32_t from, int32_t to, float fraction)
{
    const int32_t step = engine::ToInt(static_cast<float>(int64_t(to) - from) * fraction);
    return static_cast<int32_t>(int64_t(from) + step);
}

// These interpolations start and end smoothly, FadeLerp most of all.
template <class T> T CosLerp(T from, T to, float t)
{
    return LinLerp(from, to, (1 - std::cos(t * std::numbers::pi_v<float>)) * 0.5f);
}
template <class T> T TriLerp(T from, T to, float t)
{
    return LinLerp(from, to, t * t * (3 - 2 * t));
}
template <class T> T FadeLerp(T from, T to, float t)
{
    return LinLerp(from, to, t * t * t * ((6 * t - 15) * t + 10));
}

// Returns where a value lies between two bounds, clamped to 0-1. The bounds must differ.
inline float Step(float value, float min, float max)
{
    const float clamped = value < min ? min : std::min(value, max);
    return (clamped - min) / (max - min);
}

// Maps a value from one range to another, clamped to the new range.
template <class T> T Cfit(T value, T min, T max, T newMin, T newMax)
{
    return LinLerp(newMin, newMax, Step(float(value), float(min), float(max)));
}

// The sign: 1, -1 or 0. Also 0 for NaN.
template <class T> constexpr T Sgn(T value)
{
    return static_cast<T>((value > 0) - (value < 0));
}

constexpr float Square(float value)
{
    return value * value;
}
constexpr int32_t Square(int32_t value)    // wraps on overflow
{
    return static_cast<int32_t>(int64_t(value) * value);
}
}    // namespace game::CMath
