// The line that computer drivers aim along. They steer toward a point ahead and so cut corners; the
// line is moved outward to keep them on the road.
#pragma once

#include "tools/track/RoadLine.h"

namespace track
{
// Returns how many metres to the right of the centre line a driver must aim in order to stay
// `wanted` metres to the right of it. The result is limited to points on the road.
float AimOffset(const RoadLine& line, float metres, float wanted);

// Returns how close a driver who tries to follow the centre line comes to the road's edge, in
// metres. Negative if the driver leaves the road.
float DriverClearance(const RoadLine& line, float metres);
}    // namespace track
