// Compares where one game shows a player's car with where it is in the player's own game at the
// same moment. Both games must have been started with "--show places".
#pragma once

#include "tests/game/app/online/Game.h"

struct RemoteErrors
{
    void Add(const Game& original, const Game& onlooker, int seat);

    std::vector<float> metres;    // one per physics step, in ascending order
    // How often a car was teleported because it was over 30 m from its received position.
    int jumps = 0;
};
