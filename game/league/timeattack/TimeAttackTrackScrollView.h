// The tracks that are raced against the clock. A tap makes one the track of the player's room.
#pragma once

#include "game/league/tracks/TrackRow.h"
#include "game/ui/lists/YxScrollViewController.h"

namespace engine
{
class Button;
}

namespace game
{
const YxTrackData* ChosenTimeAttackTrack();    // the room's; may be none

class TimeAttackTrackScrollViewItemContents : public TrackRow
{
    COMPONENT(TimeAttackTrackScrollViewItemContents, TrackRow)

public:
    void SetInfo(std::optional<YxTrackData> track) override;

protected:
    void OnCreate() override;

private:
    bool IsChosen() const;
    void OnPressButton_Select();

    engine::Handle<engine::Button> button;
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
