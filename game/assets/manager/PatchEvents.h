// Events sent when the server's configuration has been fetched successfully.
#pragma once

#include "game/core/Event.h"

namespace game
{
inline constexpr Event<> PatchConfigReady{"EVENT_PATCH_CONFIG_SUCCESS"};
// Sent instead of PatchConfigReady if the selected server is SERVER::FORCE_PATCH.
inline constexpr Event<> PatchForced{"_TitleAllStopCoroutines"};
}    // namespace game
