// One road of a track, main or side, cut into segments and steps.
#pragma once

#include "tools/track/RoadLine.h"

#include <cmath>

namespace track
{
// A stretch of road, cut into equal steps.
struct Stretch
{
    float from = 0;    // metres from the start of its road
    float to = 0;
    int steps = 0;

    float At(int step) const { return std::lerp(from, to, static_cast<float>(step) / steps); }
    float Middle() const { return (from + to) / 2; }
    Stretch Part(float begin, float end) const;    // with steps no longer than this stretch's
};

struct Way
{
    std::string name;    // "Road", "Side1"
    RoadLine line;
    std::vector<Section> sections;
    float leaves = 0;    // side roads only: metres along the lap where it leaves the main road
    float joins = 0;
    std::vector<Stretch> segments{};    // none crosses the end of a section

    bool IsMain() const { return joins == 0; }
    std::string Prefix() const { return IsMain() ? "" : name; }    // for the names of its objects
    float InLap(float metres) const;
    size_t SegmentAt(float metres) const;

    Section SectionAt(float metres) const;    // all sections that cover this place, merged into one
    float HeightOfCells(float metres) const;
    // Where cars in this segment are reset to. If null, they are reset where they are.
    std::optional<float> ResetPlace(const Stretch& segment) const;
};

// All roads of the track, the main road first.
std::vector<Way> WaysOf(const TrackPlan& plan, const RoadLine& line);

// "Road-001": zero-padded, so that no name contains another.
std::string NameOf(const std::string& what, size_t segment);
std::string NameOfStrip(const Way& way, size_t segment, int side);
}    // namespace track
