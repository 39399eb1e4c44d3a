// Measures how far from its true position a player's car appears in another player's game. Both
// games must have been started with "--show places".
#pragma once

#include "tests/game/app/online/Game.h"

struct RemotePositionErrors
{
    void Add(const Game& original, const Game& onlooker, int seat);

    // How far off the car was in each physics step, in ascending order.
    std::vector<float> metres;
    // How often a car was teleported because it was over 30 m from its received position.
    int jumps = 0;
};
