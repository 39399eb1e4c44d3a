// Interprets dates that servers send for players and events. Ticks are units of 100 ns since
// 0001-01-01.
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

// Two values aren't dates: -1 means that the player is playing, 0 that they have never logged out.
CLIENT_PLAYER_STATE GetPlayerState(int64_t logoutTicks);

// True if the event is running, including at its start and end. False if either isn't a valid date.
bool CheckEventTime(DateTime current, std::string_view start, std::string_view end);

bool CheckSendEnergyTime(int64_t nextSendTicks);    // true once `nextSendTicks` has been reached

// Compares logout times for sorting: -1 if `left` comes first, 1 if `right` does, 0 if they are
// equal. In ascending order, players who have never logged out come first, then those who are
// playing, then the others, latest logout first.
int CompareItemAccessTimeStandard(int64_t left, int64_t right, bool isAscending);
}    // namespace game
