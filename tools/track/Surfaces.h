// Meshes that follow a road: surface, strips, barriers, fences and markings. A stretch passed in
// must lie within one segment, because the whole stretch gets the properties of its middle.
#pragma once

#include "engine/render/Mesh.h"
#include "tools/track/TrackRoad.h"

namespace track
{
// How far the road extends beyond the fences, in metres.
inline constexpr float RoadWidthBeyondFence = 1;

struct PaintedMesh
{
    engine::MeshData mesh;
    std::vector<std::string> textures;    // texture names, one per part
};

// The visible road that karts drive on, with start line and jumps. Empty for a gap.
PaintedMesh RoadSurface(const TrackPlan& plan, const TrackRoad& trackRoad, const Stretch& stretch);

// The verge between road and fence, if there is one. `side` is -1 for left, 1 for right.
PaintedMesh Strip(const TrackRoad& trackRoad, const Stretch& stretch, int side);

// The low barriers that players see, and the underside of pipes and walls.
PaintedMesh Barriers(const TrackPlan& plan, const std::vector<TrackRoad>& roads,
                     const TrackRoad& trackRoad, const Stretch& stretch);

// A single layer of triangles on each side, facing the road. Open where roads meet.
engine::MeshData Fences(const std::vector<TrackRoad>& roads, const TrackRoad& trackRoad,
                        const Stretch& stretch);

// Adds triangles for a ribbon whose vertices, starting at `first`, alternate between left and
// right.
void AddRibbonTriangles(engine::MeshData& mesh, uint32_t first);

// A textured surface just above the road that marks a trigger volume.
PaintedMesh Marking(const TrackRoad& trackRoad, const Volume& volume);
}    // namespace track
