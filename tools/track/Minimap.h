// A track's minimap: its roads as a flat ribbon, and the start line.
#pragma once

#include "tools/track/TrackScene.h"

namespace track
{
// Returns the minimap's template: the camera rig that films the map, and the ribbon with its
// materials.
TrackScene BuildMinimap(const std::string& name);

// Writes the ribbon's model to the file `path` + "_Ribbon.glb".
bool WriteMinimapModel(const TrackPlan& plan, const RoadLine& line, const std::string& path);
}    // namespace track
