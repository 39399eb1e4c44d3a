// The ways out of a race that is over.
#pragma once

#include <string>

namespace game
{
// A race that was started by itself has no lobby, and begins anew.
void LeaveRaceForLobby(bool showLoadingScreen = false);
std::string LeaveRaceTextKey();    // for the button that does so
}    // namespace game
