#pragma once

#include <cmath>
#include <utility>
#include <vector>

namespace game
{
inline bool ApproximatelyEquals(float a, float b, float tolerance)
{
    return std::abs(a - b) < tolerance;
}

// Both ends are inclusive.
template <class T> constexpr bool Contains(const std::pair<T, T>& range, const T& value)
{
    return range.first <= value && value <= range.second;
}

// Wraps a number into the range from 0 to `bound` - 1, so -1 becomes the last value.
constexpr int WrapNumber(int number, int bound)
{
    return (number % bound + bound) % bound;
}

// The decimal digits, most significant first. Empty if the number is 0 or negative.
inline std::vector<int> SplitNumber(int number)
{
    std::vector<int> digits;
    for (; number > 0; number /= 10)
        digits.insert(digits.begin(), number % 10);
    return digits;
}
}    // namespace game
