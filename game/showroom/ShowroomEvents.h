// Events that start the driver's entrance in the lobby, or make the driver sit down or stand up. No
// menu sends them yet.
#pragma once

#include "game/core/Event.h"
#include "game/showroom/YxDisplayModelAction.h"
#include "game/showroom/YxDisplayModelInfo.h"

namespace game
{
inline constexpr ScreenEvent<ModelActionType> ModelActionRequested{"UpdateActionType"};
// Sent at the end of the driver's entrance in the lobby. The value is always false.
inline constexpr ScreenEvent<bool> LobbyActionEnded{"CheckLobbyAction"};

// Makes a standing driver sit down or a seated one stand up, and then gives the models the poses in
// the YxDisplayModelInfo.
inline constexpr ScreenEvent<YxDisplayModelInfo> SeatToggleRequested{"OnDisplayCharacterSit"};
}    // namespace game
