// All tracks of a mode. Those that only a higher class than the chosen one races on are covered.
#pragma once

#include "game/context/GameMode.h"
#include "game/data/YxTrackData.h"
#include "game/ui/lists/YxScrollViewController.h"

namespace engine
{
class Sprite;
}

namespace game
{
class UILocalizedLabel;

class DetailTrackScrollViewItemContents : public YxScrollViewItemContentsOf<YxTrackData>
{
    COMPONENT(DetailTrackScrollViewItemContents, YxScrollViewItemContents)

public:
    void SetInfo(std::optional<YxTrackData> track) override;
    void SetInfo(std::optional<YxTrackData> track, bool isAvailable);

private:
    engine::Handle<engine::SceneObject> m_Filled;    // all that a cell without a track hides
    engine::Handle<UILocalizedLabel> trackName;
    engine::Handle<engine::Sprite> trackIcon;
    engine::Handle<engine::Sprite> minimapIcon;
    engine::Handle<engine::Sprite> leagueClassIcon;    // of the first class that races on it
    engine::Handle<engine::Sprite> coverIcon;
    engine::Handle<engine::Sprite> borderIcon;
    std::vector<engine::Handle<engine::Sprite>> difficultyIcons;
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
