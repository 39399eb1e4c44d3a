// The best players of a league, as last reported by the web server.
#pragma once

#include "game/player/YxRankData.h"
#include "game/ui/lists/YxScrollViewController.h"

namespace engine
{
class Sprite;
}

namespace game
{
class UILocalizedLabel;

class LeagueRankingScrollViewItemContents : public YxScrollViewItemContentsOf<YxLeagueRankData>
{
    COMPONENT(LeagueRankingScrollViewItemContents, YxScrollViewItemContents)

public:
    void SetInfo(std::optional<YxLeagueRankData> row) override;

private:
    void SetRank(int32_t rank);

    engine::Handle<engine::SceneObject> m_Filled;    // hidden in a cell without a player
    engine::Handle<UILocalizedLabel> rankLabel;
    engine::Handle<UILocalizedLabel> userNickname;
    engine::Handle<UILocalizedLabel> userRating;
    engine::Handle<engine::Sprite> rank1Image;
    engine::Handle<engine::Sprite> rank2Image;
    engine::Handle<engine::Sprite> rank3Image;
    engine::Handle<engine::Sprite> userIcon;
    engine::Handle<engine::Sprite> leagueIcon;
    // Both are only shown in the player's own row.
    engine::Handle<engine::SceneObject> userSprite1;
    engine::Handle<engine::SceneObject> userSprite2;
};

class LeagueRankingScrollView : public YxScrollViewController<LeagueRankingScrollViewItemContents>
{
    COMPONENT(LeagueRankingScrollView, ScrollListUI)

public:
    using BaseUI::Initialize;
    void Initialize(eGameMode mode);    // scrolls to the player's own row, if there is one

protected:
    std::vector<YxLeagueRankData> GetScrollListData() override;

private:
    engine::Handle<engine::SceneObject> emptyLabelObj;
    eGameMode m_GameMode = eGameMode::NONE;
};
}    // namespace game
