// The road cut into segments and steps of equal length.
#pragma once

#include "tools/track/Surfaces.h"

namespace track
{
std::vector<Stretch> CutIntoSegments(const TrackPlan& plan, const RoadLine& line);

// "Road-001": with all digits, so that no name contains another.
std::string NameOf(const char* what, size_t segment);
}    // namespace track
