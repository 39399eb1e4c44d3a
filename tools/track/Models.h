// Writes the models of a track's roads: what players see and drive on, and what karts collide with.
#pragma once

#include "tools/track/RoadLine.h"

namespace track
{
// Writes the models to files that start with `path`: _Road.glb, one _Side<N>.glb per side road,
// _Barriers.glb and _Fences.glb. Returns false if a file can't be written.
bool WriteModels(const TrackPlan& plan, const RoadLine& line, const std::string& path);
}    // namespace track
