// How far one game has a player's car from where his own game has it at the same moment. Both must
// have been started with "--show places".
#pragma once

#include "tests/game/app/online/Game.h"

struct RemoteErrors
{
    void Add(const Game& original, const Game& onlooker, int seat);

    std::vector<float> metres;    // one for each physics step, the smallest first
    int jumps = 0;                // of cars that were more than 30 m off
};
