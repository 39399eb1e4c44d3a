/*
 * Divides a road into equal segments with equal numbers of steps, and makes the numbered names
 * that go with segments.
 */
#include "tools/track/Segments.h"

#include <cmath>

namespace track
{
std::vector<Stretch> CutIntoSegments(const TrackPlan& plan, const RoadLine& line)
{
    // The wanted length is only approximate: 1030 metres at 100 per segment become 10 segments of
    // 103 metres.
    const int count = std::max(1, static_cast<int>(std::round(line.Length() / plan.segmentLength)));
    const float length = line.Length() / count;
    const int steps = std::max(1, static_cast<int>(std::round(length / plan.stepLength)));
    std::vector<Stretch> segments;
    for (int i = 0; i < count; ++i)
        segments.push_back({i * length, (i + 1) * length, steps});
    // The multiplication above may round to slightly less or more than the road's length, so the
    // exact end is set here.
    segments.back().to = line.Length();
    return segments;
}

std::string NameOf(const char* what, size_t segment)
{
    const std::string number = std::to_string(segment + 1);
    // The limit of three keeps the unsigned subtraction from wrapping around when a number has
    // four digits.
    return what + std::string("-") + std::string(3 - std::min<size_t>(3, number.size()), '0') +
           number;
}
}    // namespace track
