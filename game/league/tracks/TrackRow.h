// The base of the rows in lists of tracks: name, icon and difficulty.
#pragma once

#include "game/data/YxTrackData.h"
#include "game/ui/lists/YxScrollViewItem.h"

namespace engine
{
class Sprite;
}

namespace game
{
class UILocalizedLabel;

class TrackRow : public YxScrollViewItemContentsOf<YxTrackData>
{
    COMPONENT(TrackRow, YxScrollViewItemContents)

public:
    void SetInfo(std::optional<YxTrackData> track) override;

private:
    engine::Handle<engine::SceneObject> m_Filled;    // hidden in a cell without a track
    engine::Handle<UILocalizedLabel> trackName;
    engine::Handle<engine::Sprite> trackIcon;
    std::vector<engine::Handle<engine::Sprite>> difficultyIcons;
};
}    // namespace game
