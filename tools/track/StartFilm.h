// The camera flight over the track before a race.
#pragma once

#include "tools/track/RoadLine.h"

namespace track
{
// Returns the text of a clip file with a single clip, Camera_First4, which shows the plan's shots
// in order.
std::string WriteStartFilm(const TrackPlan& plan, const RoadLine& line);
}    // namespace track
