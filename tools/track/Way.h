// One road of a track, the main road or a side road, cut into segments and steps.
#pragma once

#include "tools/track/RoadLine.h"

#include <cmath>

namespace track
{
// A stretch of the road, cut into steps of equal length.
struct Stretch
{
    float from = 0;    // metres from the start of its road
    float to = 0;
    int steps = 0;

    float At(int step) const { return std::lerp(from, to, static_cast<float>(step) / steps); }
    float Middle() const { return (from + to) / 2; }
    Stretch Part(float begin, float end) const;    // with steps no longer than these
};

struct Way
{
    std::string name;    // "Road", "Side1"
    RoadLine line;
    std::vector<Section> sections;
    float leaves = 0;    // of a side road: metres of the lap
    float joins = 0;
    std::vector<Stretch> segments{};    // none reaches across the end of a section

    bool IsMain() const { return joins == 0; }
    std::string Prefix() const { return IsMain() ? "" : name; }    // for names of what it has
    float InLap(float metres) const;
    size_t SegmentAt(float metres) const;

    Section SectionAt(float metres) const;    // all that cover the place, as one
    float HeightOfCells(float metres) const;
    // Where cars of a segment are put back; none: where they are.
    std::optional<float> ResetPlace(const Stretch& segment) const;
};

// The main road first.
std::vector<Way> WaysOf(const TrackPlan& plan, const RoadLine& line);

// "Road-001": with all digits, so that no name contains another.
std::string NameOf(const std::string& what, size_t segment);
std::string NameOfStrip(const Way& way, size_t segment, int side);
}    // namespace track
