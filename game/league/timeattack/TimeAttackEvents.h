// Sent when the player selects another track.
#pragma once

#include "game/core/Event.h"

namespace game
{
inline constexpr ScreenEvent<> TrackListChanged{"RefreshTimeAttackTrackList"};
inline constexpr ScreenEvent<> RankListChanged{"RefreshTimeAttackRankList"};
}    // namespace game
