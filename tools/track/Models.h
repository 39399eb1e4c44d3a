// Writes the models of a track's roads: what players see and drive on, and what karts collide with.
#pragma once

#include "tools/track/RoadLine.h"

namespace track
{
// Writes path + "_Road.glb", "_Side1.glb" and so on, "_Barriers.glb" and "_Fences.glb".
bool WriteModels(const TrackPlan& plan, const RoadLine& line, const std::string& path);
}    // namespace track
