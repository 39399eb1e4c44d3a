// How the race screen shows who a driver is.
#pragma once

#include "engine/math/Math.h"
#include "game/context/GameMode.h"

namespace game
{
// "Red", "Blue" or, without a team, "Me": how the names of the team's sprites end.
std::string TeamSuffix(DqTeamColor team);

// Of a list by team; white for a team that it doesn't hold.
engine::Colour ColourOfTeam(const std::vector<engine::Colour>& colours, DqTeamColor team);
}    // namespace game
