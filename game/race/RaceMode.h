// All that differs between the modes of a race. The steps themselves are the same for all and stand
// once, in the states.
#pragma once

#include "game/context/GameMode.h"

namespace game
{
struct RaceMode
{
    enum class Ready    // when the race camera begins to move as it does before a start
    {
        Never,
        AtOnce,
        AfterFilm
    };
    enum class Ceremony    // what ends the time at the goal
    {
        RetireCount,    // the others are home, or out
        FourSeconds
    };

    const char* name;
    bool hasOpponents;
    bool restsAfterFilm;
    bool boostsAtStart;    // without a press
    Ready cameraReady;
    Ceremony ceremony;
    bool showsResult;
    bool tellsCentre;    // its displays listen to the older notification centre, not to the bus
};

// The modes of leagues, days and prizes race like the plain mode that they vary.
const RaceMode& RaceModeOf(eGameMode mode);
}    // namespace game
