/*
 * Maps a team to a sprite-name ending and, with the enum's value as index, to a colour in the
 * caller's list.
 */
#include "game/hud/rivals/DriverLooks.h"

namespace game
{
std::string TeamSuffix(DqTeamColor team)
{
    return team == DqTeamColor::RED ? "Red" : team == DqTeamColor::BLUE ? "Blue" : "Me";
}

engine::Colour ColourOfTeam(const std::vector<engine::Colour>& colours, DqTeamColor team)
{
    return size_t(team) < colours.size() ? colours[size_t(team)] : engine::Colour();
}
}    // namespace game
