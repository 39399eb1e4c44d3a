// The camera flight over the track before a race.
#pragma once

#include "tools/track/RoadLine.h"

namespace track
{
// The plan's shots in order, as the text of a clip file. The clip is called Camera_First4.
std::string WriteCameraFlight(const TrackPlan& plan, const RoadLine& line);
}    // namespace track
