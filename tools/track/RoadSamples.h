// The road in short pieces, for the scripts that build scenery along it.
#pragma once

#include "tools/track/RoadLine.h"

namespace track
{
// JSON: "length", and "samples" with metres, centre, right, up, width and theme every two metres,
// and with gap and pipe where there is one. "sideRoads" lists the same for each of them.
std::string DescribeRoad(const TrackPlan& plan, const RoadLine& line);
}    // namespace track
