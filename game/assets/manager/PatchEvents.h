// How the look for the server's configuration ends, where it doesn't fail.
#pragma once

#include "game/core/Event.h"

namespace game
{
inline constexpr Event<> PatchConfigReady{"EVENT_PATCH_CONFIG_SUCCESS"};
inline constexpr Event<> PatchForced{"_TitleAllStopCoroutines"};    // the start goes no further
}    // namespace game
