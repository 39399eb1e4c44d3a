// Where computer drivers are led. They steer at a point ahead of them and so cut corners; leading
// them further out keeps them on the road.
#pragma once

#include "tools/track/RoadLine.h"

namespace track
{
// Metres to the right of the centre line for a driver who is to keep `wanted` metres beside it.
float LeadDriver(const RoadLine& line, float metres, float wanted);

// How close they come to a fence, led as well as the road's width allows. Negative: they hit it.
float RoomOfDrivers(const RoadLine& line, float metres);
}    // namespace track
