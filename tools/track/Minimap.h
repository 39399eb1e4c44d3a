// A track's minimap: its roads as a flat ribbon, and the start line.
#pragma once

#include "tools/track/TrackScene.h"

namespace track
{
// The template NAME_Minimap: the camera rig that films the map, and the ribbon with its materials.
TrackScene BuildMinimap(const std::string& name);

// Writes the model NAME_Ribbon. `path` ends with the track's name.
bool WriteRibbon(const TrackPlan& plan, const RoadLine& line, const std::string& path);
}    // namespace track
