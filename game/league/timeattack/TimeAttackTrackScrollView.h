// The tracks that are raced against the clock. A tap makes one the track of the player's room.
#pragma once

#include "game/data/YxTrackData.h"
#include "game/ui/lists/YxScrollViewController.h"

namespace engine
{
class Button;
class Sprite;
}    // namespace engine

namespace game
{
class UILocalizedLabel;

const YxTrackData* ChosenTimeAttackTrack();    // the room's; may be none

class TimeAttackTrackScrollViewItemContents : public YxScrollViewItemContentsOf<YxTrackData>
{
    COMPONENT(TimeAttackTrackScrollViewItemContents, YxScrollViewItemContentsOf)

public:
    void SetInfo(std::optional<YxTrackData> track) override;

protected:
    void OnCreate() override;

private:
    bool IsChosen() const;
    void OnPressButton_Select();

    engine::Handle<engine::Button> button;    // the card, which a cell without a track hides
    engine::Handle<engine::Sprite> trackIcon;
    engine::Handle<UILocalizedLabel> trackName;
    std::vector<engine::Handle<engine::Sprite>> difficultyIcons;
    engine::Handle<engine::SceneObject> selectedImage;    // may be none
};

class TimeAttackTrackScrollView
    : public YxScrollViewController<TimeAttackTrackScrollViewItemContents>
{
    COMPONENT(TimeAttackTrackScrollView, YxScrollViewController)

public:
    void Initialize() override;    // a room without a track gets the first

protected:
    std::vector<YxTrackData> GetScrollListData() override;

private:
    void RefreshTimeAttackTrackList() { Refresh(); }

    engine::Handle<engine::SceneObject> m_EmptyLabel;
};
}    // namespace game
