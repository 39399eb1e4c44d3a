// How the race screen marks the drivers' teams.
#pragma once

#include "engine/math/Math.h"
#include "game/context/GameMode.h"

namespace game
{
// The ending of a team's sprite names: "Red", "Blue" or, without a team, "Me".
std::string TeamSuffix(DqTeamColor team);

// Returns the team's colour from the list, or white if the list has none.
engine::Colour ColourOfTeam(const std::vector<engine::Colour>& colours, DqTeamColor team);
}    // namespace game
