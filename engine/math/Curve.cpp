/*
 * Evaluates a value over time from keys with slopes. Both ways of building a curve sort the keys
 * by time, because At finds its segment by binary search.
 */
#include "engine/math/Curve.h"

#include <algorithm>
#include <cmath>

namespace engine
{
Curve::Curve(std::vector<CurveKey> keys) : m_Keys(std::move(keys))
{
    std::ranges::stable_sort(m_Keys, {}, &CurveKey::time);
}

Curve Curve::Through(std::vector<std::pair<float, float>> points)
{
    Curve curve;
    for (const auto& [time, value] : points)
        curve.m_Keys.push_back({time, value});
    std::ranges::stable_sort(curve.m_Keys, {}, &CurveKey::time);
    for (size_t i = 1; i < curve.m_Keys.size(); ++i)
    {
        CurveKey& from = curve.m_Keys[i - 1];
        CurveKey& to = curve.m_Keys[i];
        // Keys at the same time get no slope, which avoids a division by zero and leaves a jump.
        if (to.time > from.time)
            from.slopeAfter = to.slopeBefore = (to.value - from.value) / (to.time - from.time);
    }
    return curve;
}

float Curve::At(float time) const
{
    // Finds the first key later than `time`, so `from` is the last of any keys sharing a time and
    // `length` below is above zero.
    const auto next = std::ranges::upper_bound(m_Keys, time, {}, &CurveKey::time);
    if (next == m_Keys.begin())
        return m_Keys.empty() ? 0 : next->value;
    const CurveKey& from = *(next - 1);
    if (next == m_Keys.end() || std::isinf(from.slopeAfter) || std::isinf(next->slopeBefore))
        return from.value;

    // Cubic Hermite interpolation.
    const float length = next->time - from.time;
    const float t = (time - from.time) / length;
    const float rest = 1 - t;
    return rest * rest * ((1 + 2 * t) * from.value + t * length * from.slopeAfter) +
           t * t * ((3 - 2 * t) * next->value - rest * length * next->slopeBefore);
}
}    // namespace engine
