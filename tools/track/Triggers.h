// Adds a plan's triggers to the scene: pads, portals, volumes and gates.
#pragma once

#include "tools/track/TrackScene.h"

namespace track
{
void AddTriggers(const TrackPlan& plan, const std::vector<TrackRoad>& roads, TrackScene& scene);
}    // namespace track
