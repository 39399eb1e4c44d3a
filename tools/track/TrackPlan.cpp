#include "tools/track/TrackPlan.h"

namespace track
{
DESCRIBE(Corner, at, radius, width, bank)
DESCRIBE(Theme, from, name)
DESCRIBE(Jump, at, length, height)
DESCRIBE(TrackPlan, points, jumps, themes, width, segmentLength, stepLength, scenery)
}    // namespace track
