// Events that are sent when the player selects another track for time attacks.
#pragma once

#include "game/core/Event.h"

namespace game
{
inline constexpr ScreenEvent<> TrackListChanged{"RefreshTimeAttackTrackList"};
inline constexpr ScreenEvent<> RankListChanged{"RefreshTimeAttackRankList"};
}    // namespace game
