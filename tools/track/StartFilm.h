// The flight above the track that each race begins with.
#pragma once

#include "tools/track/RoadLine.h"

namespace track
{
// The plan's shots one after the other, as the clip Camera_First4: the text of a clip file.
std::string WriteFlight(const TrackPlan& plan, const RoadLine& line);
}    // namespace track
