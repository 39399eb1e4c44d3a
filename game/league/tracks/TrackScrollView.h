// The tracks of a league class, one at a time. Notifies its owner as soon as the list starts moving
// to another track.
#pragma once

#include "game/context/GameMode.h"
#include "game/league/tracks/TrackScrollViewItemContents.h"
#include "game/ui/lists/YxScrollViewController.h"

namespace engine
{
class Button;
}

namespace game
{
class TrackScrollView : public YxScrollViewController<TrackScrollViewItemContents>
{
    COMPONENT(TrackScrollView, ScrollListUI)

public:
    using BaseUI::Initialize;
    void Initialize(eGameMode mode, LeagueClass leagueClass,
                    engine::Callback<const YxTrackData&> onTrackSelected);
    void ScrollToTrack(int index);    // does nothing if there is no such track

protected:
    void OnCreate() override;
    std::vector<YxTrackData> GetScrollListData() override;
    void OnChildCentered(engine::SceneObject& centeredObject) override;

private:
    // While the list is still moving, these continue from the track that it is moving to.
    void OnPressButton_Previous() { ScrollToTrack(m_CenteredObjectIndex - 1); }
    void OnPressButton_Next() { ScrollToTrack(m_CenteredObjectIndex + 1); }
    void NotifyCentredTrack();

    engine::Handle<engine::Button> prevButton;
    engine::Handle<engine::Button> nextButton;
    engine::Handle<engine::SceneObject> m_EmptyLabel;

    eGameMode m_GameMode = eGameMode::NONE;
    LeagueClass m_SelectedLeague = LeagueClass::None;
    engine::Callback<const YxTrackData&> m_TrackSelectedListener;
};
}    // namespace game
