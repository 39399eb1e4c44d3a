// What the minimap shows of a track: its roads as a flat ribbon, and the start line.
#pragma once

#include "tools/track/TrackScene.h"

namespace track
{
// The template NAME_Minimap: the rig that films the map, and the ribbon with its looks.
TrackScene BuildMinimap(const std::string& name);

// The model NAME_Ribbon. `path` ends with the track's name.
bool WriteRibbon(const TrackPlan& plan, const RoadLine& line, const std::string& path);
}    // namespace track
