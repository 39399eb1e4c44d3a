// Events for the short drive that can open the lobby.
#pragma once

#include "game/core/Event.h"
#include "game/showroom/YxDisplayModelAction.h"
#include "game/showroom/YxDisplayModelInfo.h"

namespace game
{
inline constexpr ScreenEvent<ModelActionType> ModelActionRequested{"UpdateActionType"};
// Sent with false when the drive has ended.
inline constexpr ScreenEvent<bool> LobbyActionRuns{"CheckLobbyAction"};

// The driver sits down or stands up, and the models are shown in this placement.
inline constexpr ScreenEvent<YxDisplayModelInfo> DriverSeated{"OnDisplayCharacterSit"};
}    // namespace game
