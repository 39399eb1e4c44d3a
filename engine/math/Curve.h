// A value over time, interpolated between keys. In templates, a curve is a list of [time, value],
// joined by straight lines, or of [time, value, slope before, slope after].
#pragma once

#include <vector>

namespace engine
{
struct CurveKey
{
    float time = 0;
    float value = 0;
    // Change of the value per unit of time. Between two keys, an infinite slope holds the first
    // key's value until the second key.
    float slopeBefore = 0;
    float slopeAfter = 0;

    bool operator==(const CurveKey&) const = default;
};

class Curve
{
public:
    Curve() = default;
    explicit Curve(std::vector<CurveKey> keys);    // in any order

    // Joins these points by straight lines.
    static Curve Through(std::vector<std::pair<float, float>> points);

    // `time` is clamped to the range of the keys. 0 if there are no keys.
    float At(float time) const;

    const std::vector<CurveKey>& Keys() const { return m_Keys; }
    float Length() const { return m_Keys.empty() ? 0 : m_Keys.back().time; }

    bool operator==(const Curve&) const = default;

private:
    std::vector<CurveKey> m_Keys;    // sorted by time
};
}    // namespace engine
