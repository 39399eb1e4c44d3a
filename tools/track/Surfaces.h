// Meshes that follow a road from end to end: its surface, the strips and walls beside it, and the
// fences that karts collide with. Each stretch passed in lies within one segment.
#pragma once

#include "engine/render/Mesh.h"
#include "tools/track/Way.h"

namespace track
{
// Metres that the road continues behind the fences.
inline constexpr float RoadBeyondFence = 1;

struct PaintedMesh
{
    engine::MeshData mesh;
    std::vector<std::string> textures;    // texture names, one per part
};

// The visible road that karts drive on, with start line and jumps. Empty for a gap.
PaintedMesh RoadSurface(const TrackPlan& plan, const Way& way, const Stretch& stretch);
PaintedMesh Strip(const Way& way, const Stretch& stretch, int side);    // -1 left, 1 right

// The low visible walls, and the outside of pipes and steep walls.
PaintedMesh Barriers(const TrackPlan& plan, const std::vector<Way>& ways, const Way& way,
                     const Stretch& stretch);

// A single layer of triangles on each side, facing the road. Open where roads meet.
engine::MeshData Fences(const std::vector<Way>& ways, const Way& way, const Stretch& stretch);

// Adds triangles for a ribbon whose vertices, starting at `first`, alternate between left and
// right.
void CoverRibbon(engine::MeshData& mesh, uint32_t first);

// Textured marking for a volume, just above the road.
PaintedMesh Marking(const Way& way, const Volume& volume);
}    // namespace track
