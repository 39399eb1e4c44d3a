// What every list of tracks shows of one: its name, picture and difficulty.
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
    engine::Handle<engine::SceneObject> m_Filled;    // all that a cell without a track hides
    engine::Handle<UILocalizedLabel> trackName;
    engine::Handle<engine::Sprite> trackIcon;
    std::vector<engine::Handle<engine::Sprite>> difficultyIcons;
};
}    // namespace game
