// One road of a track, main or side, cut into segments and steps.
#pragma once

#include "tools/track/RoadLine.h"

#include <cmath>

namespace track
{
// A stretch of road, cut into equal steps.
struct Stretch
{
    float from = 0;    // metres from the start of the road
    float to = 0;
    int steps = 0;

    float At(int step) const { return std::lerp(from, to, static_cast<float>(step) / steps); }
    float Middle() const { return (from + to) / 2; }
    // Returns a part of the stretch, cut into steps of the same length or shorter.
    Stretch Part(float begin, float end) const;
};

struct TrackRoad
{
    std::string name;    // "Road", "Side1"
    RoadLine line;
    std::vector<Section> sections;
    // For side roads only: where the road leaves and rejoins the main road, in metres from the
    // start line.
    float leaves = 0;
    float joins = 0;
    // The road is cut where sections begin and end. Each piece is then divided into segments of
    // equal length.
    std::vector<Stretch> segments{};

    bool IsMain() const { return joins == 0; }
    // The names of the road's strips, barriers and fences begin with this.
    std::string Prefix() const { return IsMain() ? "" : name; }
    float InLap(float metres) const;
    size_t SegmentAt(float metres) const;

    // Combines the sections that cover this place, without their `ease`, `width`, `reset` and
    // `drivers`.
    Section SectionAt(float metres) const;
    float HeightOfCells(float metres) const;
    // Where cars in this segment are reset to, in metres along the road. If null, they return to
    // the centre line at the start of their current step.
    std::optional<float> ResetPosition(const Stretch& segment) const;
};

// All roads of the track, the main road first.
std::vector<TrackRoad> RoadsOf(const TrackPlan& plan, const RoadLine& line);

// Returns a name such as "Road-001". Waypoint markers are matched to segments by name, and without
// the zeros, "Road-10" would also match "Road-1".
std::string NameOf(const std::string& prefix, size_t segment);
std::string NameOfStrip(const TrackRoad& trackRoad, size_t segment, int side);
}    // namespace track
