// All that a plan puts on its roads to act on cars: pads, portals, volumes and gates.
#pragma once

#include "tools/track/TrackScene.h"

namespace track
{
void AddTriggers(const TrackPlan& plan, const std::vector<Way>& ways, TrackScene& scene);
}    // namespace track
