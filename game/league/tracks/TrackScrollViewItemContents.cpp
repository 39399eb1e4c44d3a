/*
 * Adds an optional selection icon to the shared track row; SetInfo without a flag shows the track
 * as not selected.
 */
#include "game/league/tracks/TrackScrollViewItemContents.h"

#include "engine/widget/picture/Sprite.h"

namespace game
{
DESCRIBE(TrackScrollViewItemContents, selectedIcon)

void TrackScrollViewItemContents::SetInfo(std::optional<YxTrackData> track, bool isSelected)
{
    TrackRow::SetInfo(std::move(track));
    if (selectedIcon)
        selectedIcon->Object().SetActive(isSelected);
}
}    // namespace game
