// The line that computer drivers aim along. They steer toward a point ahead and so cut corners.
// Moving their line outward keeps them on the road.
#pragma once

#include "tools/track/RoadLine.h"

namespace track
{
// Metres to the right of the centre line to aim at, for a driver who should stay `wanted` metres
// beside it.
float AimOffset(const RoadLine& line, float metres, float wanted);

// Metres left between the road's edge and drivers who aim along that line. Negative: they hit the
// fence.
float DriverClearance(const RoadLine& line, float metres);
}    // namespace track
