// A finished race. Its cars are added in order of rank.
#pragma once

#include "game/context/GameMode.h"
#include "game/context/YxGM.h"

class EndedRace : public game::YxGM
{
    COMPONENT(EndedRace, game::YxGM)

public:
    void Rank(int slot, float seconds, game::DqTeamColor team = game::DqTeamColor::NONE);
};
