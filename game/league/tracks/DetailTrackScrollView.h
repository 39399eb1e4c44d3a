// Lists all tracks of a game mode. Those that require a higher league class than the selected one
// are shown as locked.
#pragma once

#include "game/context/GameMode.h"
#include "game/league/tracks/TrackRow.h"
#include "game/ui/lists/YxScrollViewController.h"

namespace game
{
class DetailTrackScrollViewItemContents : public TrackRow
{
    COMPONENT(DetailTrackScrollViewItemContents, TrackRow)

public:
    void SetInfo(std::optional<YxTrackData> track) override;
    void SetInfo(std::optional<YxTrackData> track, bool isAvailable);

private:
    engine::Handle<engine::Sprite> minimapIcon;
    engine::Handle<engine::Sprite> leagueClassIcon;    // the lowest class that races on the track
    engine::Handle<engine::Sprite> coverIcon;
    engine::Handle<engine::Sprite> borderIcon;
};

class DetailTrackScrollView : public YxScrollViewController<DetailTrackScrollViewItemContents>
{
    COMPONENT(DetailTrackScrollView, ScrollListUI)

public:
    using BaseUI::Initialize;
    void Initialize(eGameMode mode, LeagueClass leagueClass);
    void SetUserLeague(LeagueClass leagueClass) { m_SelectedLeague = leagueClass; }

protected:
    std::vector<YxTrackData> GetScrollListData() override;
    void OnUpdateScrollViewItem(YxScrollViewItem& item, int index) override;

private:
    engine::Handle<engine::SceneObject> m_EmptyLabel;

    eGameMode m_GameMode = eGameMode::NONE;
    LeagueClass m_SelectedLeague = LeagueClass::None;
};
}    // namespace game
