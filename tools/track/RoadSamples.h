// Samples of the road, for the scripts that build scenery along it.
#pragma once

#include "tools/track/RoadLine.h"

namespace track
{
// Returns JSON: "length", and "samples" every two metres, with metres, centre, right, up, width and
// theme, plus gap and pipe where there is one. "sideRoads" lists the same for each side road.
std::string DescribeRoad(const TrackPlan& plan, const RoadLine& line);
}    // namespace track
