// A track in a TrackScrollView.
#pragma once

#include "game/league/tracks/TrackRow.h"

namespace game
{
class TrackScrollViewItemContents : public TrackRow
{
    COMPONENT(TrackScrollViewItemContents, TrackRow)

public:
    void SetInfo(std::optional<YxTrackData> track) override { SetInfo(std::move(track), false); }
    void SetInfo(std::optional<YxTrackData> track, bool isSelected);

private:
    engine::Handle<engine::Sprite> selectedIcon;    // can be null
};
}    // namespace game
