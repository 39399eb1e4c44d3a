// A track in a list to choose from: its name, picture and difficulty.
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

class TrackScrollViewItemContents : public YxScrollViewItemContentsOf<YxTrackData>
{
    COMPONENT(TrackScrollViewItemContents, YxScrollViewItemContents)

public:
    void SetInfo(std::optional<YxTrackData> track) override { SetInfo(std::move(track), false); }
    void SetInfo(std::optional<YxTrackData> track, bool isSelected);

private:
    engine::Handle<engine::SceneObject> m_Filled;    // all that a cell without a track hides
    engine::Handle<engine::Sprite> trackIcon;
    engine::Handle<engine::Sprite> selectedIcon;    // may be none
    engine::Handle<UILocalizedLabel> trackName;
    std::vector<engine::Handle<engine::Sprite>> difficultyIcons;
};
}    // namespace game
