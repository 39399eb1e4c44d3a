#include "game/hud/rivals/DriverLooks.h"

#include "engine/base/Text.h"

namespace game
{
std::string ShortName(const std::string& nickname, size_t mostCharacters)
{
    if (engine::CharacterCount(nickname) <= mostCharacters)
        return nickname;
    return std::string(engine::Cut(nickname, 0, mostCharacters)) + "...";
}

std::string TeamSuffix(DqTeamColor team)
{
    return team == DqTeamColor::RED ? "Red" : team == DqTeamColor::BLUE ? "Blue" : "Me";
}

engine::Colour ColourOfTeam(const std::vector<engine::Colour>& colours, DqTeamColor team)
{
    return size_t(team) < colours.size() ? colours[size_t(team)] : engine::Colour();
}
}    // namespace game
