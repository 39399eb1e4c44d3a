#include "tools/track/TrackPlan.h"

namespace track
{
DESCRIBE(Corner, at, radius, width, bank)
DESCRIBE(Theme, from, name)
DESCRIBE(Jump, at, length, height)
DESCRIBE(Pad, at, beside, model)
DESCRIBE(BoxRow, at, spacing)
DESCRIBE(Shot, from, to, beside, height, sight, seconds)
DESCRIBE(TrackPlan, points, jumps, themes, pads, boxes, film, width, segmentLength, stepLength,
         scenery)
}    // namespace track
