// A race that is over, and its cars in their order.
#pragma once

#include "game/context/YxGM.h"

class EndedRace : public game::YxGM
{
    COMPONENT(EndedRace, game::YxGM)

public:
    void Rank(int slot, float seconds);
};
