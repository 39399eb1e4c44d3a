// The tracks for time attacks. Tapping one makes it the track of the player's room.
#pragma once

#include "game/league/tracks/TrackRow.h"
#include "game/ui/lists/YxScrollViewController.h"

namespace engine
{
class Button;
}

namespace game
{
const YxTrackData* ChosenTimeAttackTrack();    // the room's track; can be null

class TimeAttackTrackScrollViewItemContents : public TrackRow
{
    COMPONENT(TimeAttackTrackScrollViewItemContents, TrackRow)

public:
    void SetInfo(std::optional<YxTrackData> track) override;

protected:
    void OnCreate() override;

private:
    bool IsTrackChosen() const;
    void OnPressButton_Select();

    engine::Handle<engine::Button> button;
    engine::Handle<engine::SceneObject> selectedImage;    // can be null
};

class TimeAttackTrackScrollView
    : public YxScrollViewController<TimeAttackTrackScrollViewItemContents>
{
    COMPONENT(TimeAttackTrackScrollView, YxScrollViewController)

public:
    void Initialize() override;    // selects the first track if the room has none

protected:
    std::vector<YxTrackData> GetScrollListData() override;

private:
    void RefreshTimeAttackTrackList() { Refresh(); }

    engine::Handle<engine::SceneObject> m_EmptyLabel;
};
}    // namespace game
