#pragma once

#include <string>

namespace game
{
// Returns to the lobby, or restarts a race that was started directly, without a lobby.
void LeaveRaceForLobby(bool showLoadingScreen = false);
std::string LeaveRaceTextKey();    // for the button that calls LeaveRaceForLobby
}    // namespace game
