// The rules that a road has to keep for the race to work on it.
#pragma once

#include "tools/track/Way.h"

namespace track
{
// One line for each rule that is broken. What the plan places is looked up among the classes and
// templates of the game, so it needs a world, the content folder and game/patterns.
std::vector<std::string> CheckRoad(const TrackPlan& plan, const RoadLine& line);
}    // namespace track
