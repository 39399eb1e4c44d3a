// A value that changes over time, drawn through keys. In a template: a list of [time, value], with
// straight lines between them, or of [time, value, slope before, slope after].
#pragma once

#include <vector>

namespace engine
{
struct CurveKey
{
    float time = 0;
    float value = 0;
    float slopeBefore = 0;    // value a second; infinite: the value jumps at the next key
    float slopeAfter = 0;

    bool operator==(const CurveKey&) const = default;
};

class Curve
{
public:
    Curve() = default;
    explicit Curve(std::vector<CurveKey> keys);    // in any order

    // Straight lines through these points.
    static Curve Through(std::vector<std::pair<float, float>> points);

    // Before the first key its value, behind the last key its; 0 without keys.
    float At(float time) const;

    const std::vector<CurveKey>& Keys() const { return m_Keys; }
    float Length() const { return m_Keys.empty() ? 0 : m_Keys.back().time; }

    bool operator==(const Curve&) const = default;

private:
    std::vector<CurveKey> m_Keys;    // by time
};
}    // namespace engine
