// How far a player's car in one game is from its position in the player's own game at the same
// moment. Both games must have been started with "--show places".
#pragma once

#include "tests/game/app/online/Game.h"

struct RemoteErrors
{
    void Add(const Game& original, const Game& onlooker, int seat);

    std::vector<float> metres;    // one per physics step, in ascending order
    int jumps = 0;                // how often a car was more than 30 m off
};
