// All that differs between the modes of a race. The steps themselves are the same for all and stand
// once, in the states.
#pragma once

#include "game/context/GameMode.h"

namespace game
{
class YxGameMaster;

// Where the states let their mode tell the displays what it has to tell.
enum class RaceMoment
{
    Film,
    Waiting,
    Count,
    Start,
    Lap,    // the local car has completed one
    Goal,
    Ending,
    RaceOver,
    Result
};

struct RaceMode
{
    enum class Ready    // when the race camera begins to move as it does before a start
    {
        Never,
        AtOnce,
        AfterFilm
    };
    enum class Gauge    // the booster display
    {
        None,
        Nitro,
        NitroAndItems
    };
    enum class Press    // when the local car is told that its accelerator is down
    {
        Never,
        AfterCount,
        AtStart
    };

    const char* name;
    const char* nameAtStart;    // in the log
    void (*announce)(RaceMoment moment, YxGameMaster& master);

    bool hasOpponents = true;
    // No room stands behind it: its time at the goal ends after four seconds, the cars drive on and
    // the HUD stays alive through the ending, and the music stops at last.
    bool isSolo = false;
    // The oldest mode: its displays are steered by announcements alone, the player gets his start
    // booster without a press, and nobody is counted out.
    bool isStandAlone = false;
    // The two modes of today's rooms: skills are handed out on the grid, the room learns of the
    // start, the player sees who closes in, and his driver strikes his pose again in the ending.
    bool isForRooms = false;
    // Who is at the goal and has lost the server, or waits too long for it, ends the race alone.
    bool endsWithoutServer = false;

    bool restsAfterFilm = false;
    bool holdsWhileWaiting = false;
    Ready cameraReady = Ready::Never;
    Gauge gauge = Gauge::None;
    Press accelerator = Press::Never;
};

// The modes of leagues, days and prizes race like the plain mode that they vary.
const RaceMode& RaceModeOf(eGameMode mode);
}    // namespace game
