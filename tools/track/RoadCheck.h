// The rules that a road must follow for races to work on it.
#pragma once

#include "tools/track/TrackRoad.h"

namespace track
{
// Returns one line per fault. Types and templates named by the plan are looked up in the game, so
// callers must create a world, set the content folder and link game/patterns.
std::vector<std::string> CheckRoad(const TrackPlan& plan, const RoadLine& line);
}    // namespace track
