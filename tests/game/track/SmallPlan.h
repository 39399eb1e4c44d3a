// A hilly, banked circuit of 500 m, for tests.
#pragma once

#include "tools/track/TrackPlan.h"

inline track::TrackPlan SmallPlan()
{
    track::TrackPlan plan;
    plan.points.resize(5);
    // This point lies midway between the last point and the next one, on the straight at z = -50.
    plan.points[0].at = {0, 0, -50};
    plan.points[1] = {{100, 0, -50}, 50, 0, 5};
    plan.points[2] = {{100, 6, 50}, 50, 0, 12};
    plan.points[3] = {{-100, 3, 50}, 50, 0, 12};
    plan.points[4] = {{-100, 0, -50}, 50, 0, 0};
    plan.segmentLength = 25;
    plan.stepLength = 5;
    return plan;
}
