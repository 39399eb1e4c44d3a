// Everything that follows the road from end to end: its surface, the walls beside it, the fences
// that karts touch.
#pragma once

#include "engine/render/Mesh.h"
#include "tools/track/RoadLine.h"

#include <cmath>

namespace track
{
// A stretch of the road, cut into steps of equal length.
struct Stretch
{
    float from = 0;    // metres from the start line
    float to = 0;
    int steps = 0;

    float At(int step) const { return std::lerp(from, to, static_cast<float>(step) / steps); }
};

// How far the road goes on behind the fences.
inline constexpr float RoadBeyondFence = 1;

// The road as it is seen and driven on. Its parts show, in this order, the road, the start line and
// the jumps; the last two may be missing.
enum class Paint
{
    Road,
    StartLine,
    Jump
};
engine::MeshData RoadSurface(const TrackPlan& plan, const RoadLine& line, const Stretch& stretch,
                             std::vector<Paint>& paints);

// The low wall on both sides that is seen.
engine::MeshData Barriers(const RoadLine& line, const Stretch& stretch);

// One layer of triangles on both sides that face the road.
engine::MeshData Fences(const RoadLine& line, const Stretch& stretch);
}    // namespace track
