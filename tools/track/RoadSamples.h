// Samples of the road, for the scripts that build scenery along it.
#pragma once

#include "tools/track/RoadLine.h"

namespace track
{
// Returns JSON with the road's "length" and its "samples", one every two metres. Each sample has
// "metres", "centre", "right", "up", "width" and "theme", plus "gap" or "pipe" where there is one.
// "sideRoads" lists the same for each side road.
std::string DescribeRoad(const TrackPlan& plan, const RoadLine& line);
}    // namespace track
