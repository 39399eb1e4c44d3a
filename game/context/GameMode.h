// Game modes, race states, teams and player types.
#pragma once

#include "engine/reflect/Enum.h"

namespace game
{
enum class eGameMode : int32_t
{
    NONE = -1,
    STANDALONE = 0,
    ITEM = 1,
    SPEED = 2,
    ITEMTEAM = 3,
    TUTORIAL = 4,
    PRACTICE = 5,
    TIMEATTACK = 6,
    LEAGUE_ITEM = 7,
    LEAGUE_SPEED = 8,
    GRANDPRIX_ITEM = 11,
    GRANDPRIX_SPEED = 12,
    CAREER = 13,
    DAILYTRACK_SPEED = 14,
    DAILYTRACK_ITEM = 15,
    EVENT_GOODS_TRACK = 16,
    MAX = 17
};
DESCRIBE_ENUM(eGameMode, NONE, STANDALONE, ITEM, SPEED, ITEMTEAM, TUTORIAL, PRACTICE, TIMEATTACK,
              LEAGUE_ITEM, LEAGUE_SPEED, GRANDPRIX_ITEM, GRANDPRIX_SPEED, CAREER, DAILYTRACK_SPEED,
              DAILYTRACK_ITEM, EVENT_GOODS_TRACK, MAX)
ENUM_DESCRIPTIONS(eGameMode, {SPEED, "Text_GameModeSpeed"}, {ITEMTEAM, "Text_GameModeItem"},
                  {TIMEATTACK, "Text_GameModeTimeAttack"})

DESCRIBED_ENUM(GameState, NONE, CAMERA_TIME, WAITING, START_COUNT, ON_GAME, GOAL_IN, RETIRED,
               ENDING, RECORD_TIME)

DESCRIBED_ENUM(DqTeamColor, NONE, RED, BLUE, END)

// Who drives a car.
enum class DqPlayerType : int32_t
{
    DISPLAY,    // no driver: the car is only on display
    LOCAL,      // the player on this device
    REMOTE,     // a player on another device
    AI,
    GHOST,    // a recorded run; no race creates one
    END
};
DESCRIBE_ENUM(DqPlayerType, DISPLAY, LOCAL, REMOTE, AI, GHOST, END)
}    // namespace game
