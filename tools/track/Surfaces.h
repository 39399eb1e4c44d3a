// Everything that follows a road from end to end: its surface, the strips and walls beside it, the
// fences that karts touch. A stretch given here lies within one segment.
#pragma once

#include "engine/render/Mesh.h"
#include "tools/track/Way.h"

namespace track
{
// How far the road goes on behind the fences.
inline constexpr float RoadBeyondFence = 1;

struct PaintedMesh
{
    engine::MeshData mesh;
    std::vector<std::string> pictures;    // one for each part
};

// As it is seen and driven on, with start line and jumps. Empty for a gap.
PaintedMesh RoadSurface(const TrackPlan& plan, const Way& way, const Stretch& stretch);
PaintedMesh Strip(const Way& way, const Stretch& stretch, int side);    // -1 left, 1 right

// The low walls that are seen, and the outside of pipes and steep walls.
PaintedMesh Barriers(const TrackPlan& plan, const std::vector<Way>& ways, const Way& way,
                     const Stretch& stretch);

// One layer of triangles on both sides that face the road. They are open where roads meet.
engine::MeshData Fences(const std::vector<Way>& ways, const Way& way, const Stretch& stretch);

// Puts triangles on a ribbon whose corners, from `first` on, lie left and right by turns.
void CoverRibbon(engine::MeshData& mesh, uint32_t first);

// The picture of a volume, just above the road.
PaintedMesh Marking(const Way& way, const Volume& volume);
}    // namespace track
