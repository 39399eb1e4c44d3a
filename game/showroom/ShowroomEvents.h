// The short drive with which the lobby may begin.
#pragma once

#include "game/core/Event.h"
#include "game/showroom/YxDisplayModelAction.h"
#include "game/showroom/YxDisplayModelInfo.h"

namespace game
{
inline constexpr ScreenEvent<ModelActionType> ModelActionWanted{"UpdateActionType"};
inline constexpr ScreenEvent<bool> LobbyActionRuns{"CheckLobbyAction"};    // false: it has ended

// The driver sits down, or stands up, and the models are shown in this way.
inline constexpr ScreenEvent<YxDisplayModelInfo> DriverSeated{"OnDisplayCharacterSit"};
}    // namespace game
