// How the race screen shows drivers and their teams.
#pragma once

#include "engine/math/Math.h"
#include "game/context/GameMode.h"

namespace game
{
// The ending of a team's sprite names: "Red", "Blue" or, without a team, "Me".
std::string TeamSuffix(DqTeamColor team);

// The team's entry in the list; white if there is none.
engine::Colour ColourOfTeam(const std::vector<engine::Colour>& colours, DqTeamColor team);
}    // namespace game
