// What the dates that servers tell of players and events mean now. Ticks are those of ToTicks.
#pragma once

#include "game/core/DateTime.h"

namespace game
{
enum class CLIENT_PLAYER_STATE : int16_t
{
    PLAYING = -1,
    WAITING = 0,
    LOGOUT = 32767
};

// Two counts are no dates: -1 says that the player is playing, 0 that he has never left.
CLIENT_PLAYER_STATE GetPlayerState(int64_t logoutTicks);

// Both ends belong to the event. False if either is no date.
bool CheckEventTime(DateTime current, std::string_view start, std::string_view end);

bool CheckSendEnergyTime(int64_t nextSendTicks);    // the time has come

// -1 puts the left one first, 1 the right one. Ascending means 0, then -1, then the latest first.
int CompareItemAccessTimeStandard(int64_t left, int64_t right, bool isAscending);
}    // namespace game
