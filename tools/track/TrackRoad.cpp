#include "tools/track/TrackRoad.h"

#include <numbers>

namespace track
{
namespace
{
// Metres of run-up that a car needs to clear a gap after a reset.
constexpr float RunUpLength = 15;
constexpr float ResetDistance = 10;    // metres from an obstacle to where cars are reset
// Approximate length, in metres, of segments where the road leans like a wall. They are short
// because the game assumes that a segment twists evenly from its start to its end.
constexpr float TwistedSegmentLength = 10;
constexpr float MinSegmentLength = 1;

int PartCount(float length, float part)
{
    return std::max(1, static_cast<int>(std::round(length / part)));
}

void CutIntoSegments(TrackRoad& trackRoad, std::vector<float> cuts, const TrackPlan& plan)
{
    for (const Section& section : trackRoad.sections)
        cuts.insert(cuts.end(),
                    {section.from - (section.gap ? RunUpLength : 0), section.from, section.to});
    std::erase_if(cuts,
                  [&](float cut) { return cut > trackRoad.line.Length() - MinSegmentLength; });
    std::ranges::sort(cuts);
    cuts.push_back(trackRoad.line.Length());

    float from = 0;
    for (const float to : cuts)
    {
        if (to - from < MinSegmentLength)
            continue;
        const bool twists = trackRoad.SectionAt((from + to) / 2).wall != 0;
        // On side roads, only the start of a segment maps exactly to a distance along the lap, so
        // the segments are shorter.
        const float usual = trackRoad.IsMain() ? plan.segmentLength : plan.segmentLength / 2;
        const int count = PartCount(to - from, twists ? TwistedSegmentLength : usual);
        const float length = (to - from) / count;
        const int steps = PartCount(length, plan.stepLength);
        for (int i = 0; i < count; ++i)
            trackRoad.segments.push_back({from + i * length, from + (i + 1) * length, steps});
        trackRoad.segments.back().to = from = to;
    }
}

void Add(const Section& more, Section& all)
{
    const auto take = [](auto& field, const auto& value, const auto& usual)
    { field = value == usual ? field : value; };
    all.properties.insert(all.properties.end(), more.properties.begin(), more.properties.end());
    all.gap |= more.gap;
    take(all.fences, more.fences, Sides::Both);
    take(all.barriers, more.barriers, Sides::Both);
    take(all.paint, more.paint, "");
    take(all.barrierPaint, more.barrierPaint, "");
    all.height = std::max(all.height, more.height);
    all.pipe += more.pipe;
    take(all.wall, more.wall, 0.0f);
    all.strips += more.strips;
    if (more.strips != glm::vec2(0))
    {
        all.stripPaint = more.stripPaint;
        all.stripProperties = more.stripProperties;
    }
}
}    // namespace

Stretch Stretch::Part(float begin, float end) const
{
    const float count = std::ceil((end - begin) / (to - from) * steps - 0.01f);
    return {begin, end, std::max(1, static_cast<int>(count))};
}

float TrackRoad::InLap(float metres) const
{
    return IsMain() ? metres : std::lerp(leaves, joins, metres / line.Length());
}

size_t TrackRoad::SegmentAt(float metres) const
{
    const size_t index =
        std::ranges::upper_bound(segments, metres, {}, &Stretch::to) - segments.begin();
    return std::min(index, segments.size() - 1);
}

Section TrackRoad::SectionAt(float metres) const
{
    Section all;
    for (const Section& section : sections)
        if (section.Covers(metres))
            Add(section, all);
    return all;
}

float TrackRoad::HeightOfCells(float metres) const
{
    const Section section = SectionAt(metres);
    if (section.height > 0)
        return section.height;
    // A pipe's edges rise up to 0.36 times the road's width above its floor. This height includes
    // them.
    const float pipeHeight = section.pipe > 0 ? std::round(line.At(metres).width * 0.4f) + 2 : 0;
    return std::max(section.gap ? 30.0f : 15.0f, pipeHeight);
}

std::optional<float> TrackRoad::ResetPosition(const Stretch& segment) const
{
    std::optional<float> positionBeforeWall;
    std::optional<float> positionBehindGap;
    for (const Section& section : sections)
    {
        const bool affectsSegment = section.Covers(segment.Middle()) ||
                                    (section.gap && section.Covers(segment.Middle() + RunUpLength));
        if (affectsSegment && section.reset)
            return section.reset;
        if (affectsSegment && section.wall != 0)
            positionBeforeWall = section.from - ResetDistance;
        if (affectsSegment && section.gap)
            positionBehindGap = std::max(positionBehindGap.value_or(0), section.to + ResetDistance);
    }
    if (positionBeforeWall || positionBehindGap)
        return positionBeforeWall ? positionBeforeWall : positionBehindGap;
    if (SectionAt(segment.Middle()).pipe > 0)
        return segment.from;    // cars restart on the pipe's floor, wherever they left it
    return std::nullopt;
}

std::vector<TrackRoad> RoadsOf(const TrackPlan& plan, const RoadLine& line)
{
    std::vector<TrackRoad> roads{{"Road", line, plan.stretches}};
    std::vector<float> junctions;
    for (const SideRoad& side : plan.sideRoads)
    {
        roads.push_back({"Side" + std::to_string(roads.size()), RoadLine(side, line),
                         side.stretches, side.leaves, side.joins});
        CutIntoSegments(roads.back(), {}, plan);
        junctions.insert(junctions.end(), {side.leaves, side.joins});
    }
    CutIntoSegments(roads.front(), junctions, plan);
    return roads;
}

std::string NameOf(const std::string& prefix, size_t segment)
{
    const std::string number = std::to_string(segment + 1);
    return prefix + "-" + std::string(3 - std::min<size_t>(3, number.size()), '0') + number;
}

std::string NameOfStrip(const TrackRoad& trackRoad, size_t segment, int side)
{
    return NameOf(trackRoad.Prefix() + (side < 0 ? "LeftStrip" : "RightStrip"), segment);
}
}    // namespace track
