// What is seen, driven on and touched of a track's roads.
#pragma once

#include "tools/track/RoadLine.h"

namespace track
{
// Writes path + "_Road.glb", "_Side1.glb" and so on, "_Barriers.glb" and "_Fences.glb".
bool WriteModels(const TrackPlan& plan, const RoadLine& line, const std::string& path);
}    // namespace track
