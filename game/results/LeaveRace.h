// Ways to leave a finished race.
#pragma once

#include <string>

namespace game
{
// Restarts the race if it was started directly, without a lobby.
void LeaveRaceForLobby(bool showLoadingScreen = false);
std::string LeaveRaceTextKey();    // for the button that calls LeaveRaceForLobby
}    // namespace game
