// The league ranking with its tabs, used by LeagueRankingMenuUI and LeagueRankingPopupUI. A player
// without a rank gets a separate row below the list.
#pragma once

#include "game/player/YxRankData.h"
#include "game/ui/screens/BaseUI.h"

namespace engine
{
class Button;
class Toggle;
}    // namespace engine

namespace game
{
class LeagueRankingScrollView;
class LeagueRankingScrollViewItemContents;
class UILocalizedLabel;

class LeagueRankingBoard : public BaseUI
{
    COMPONENT(LeagueRankingBoard, BaseUI)

public:
    // The server has no lists of friends, so Friends also shows all players.
    DESCRIBED_NESTED_ENUM(RankListType, None, All, Friends)

    static YxLeagueRankData OwnRow(eGameMode mode);

    using BaseUI::Initialize;
    void Initialize(eGameMode mode, YxLeagueRankData ownSpeedRow, YxLeagueRankData ownItemRow);

private:
    void ShowRankingList();
    const YxLeagueRankData& GetUserRankInfo() const;
    void UpdateRankListTypeLabel();

    void OnToggle_GameMode(eGameMode mode);
    void OnToggle_RankListType(RankListType type);
    void OnPressButton_UserInfo();

    engine::Handle<engine::Toggle> speedModeToggle;
    engine::Handle<engine::Toggle> itemModeToggle;
    engine::Handle<engine::Toggle> rankListTypeAllToggle;
    engine::Handle<engine::Toggle> rankListTypeFriendsToggle;
    engine::Handle<UILocalizedLabel> speedModeLabel;
    engine::Handle<UILocalizedLabel> itemModeLabel;
    engine::Handle<UILocalizedLabel> rankListTypeAllLabel;
    engine::Handle<UILocalizedLabel> rankListTypeFriendsLabel;
    engine::Colour selectedLabelColor;
    engine::Colour unselectedLabelColor;

    engine::Handle<engine::Button> userRankInfoButton;
    engine::Handle<engine::SceneObject> userRankInfoParent;
    engine::Handle<LeagueRankingScrollViewItemContents> userRankInfo;
    engine::Handle<engine::SceneObject> leagueRankingListParent;
    engine::Handle<LeagueRankingScrollView> leagueRankingList;
    // The y position and height of the list, for players with and without a rank.
    float userRankedGridPositionY = -120;
    float userUnrankedGridPositionY = -80;
    float userRankedPanelSizeY = 370;
    float userUnrankedPanelSizeY = 290;

    std::optional<YxLeagueRankData> m_UserSpeedModeRankData;
    std::optional<YxLeagueRankData> m_UserItemModeRankData;
    eGameMode m_CurrentGameMode = eGameMode::NONE;
    RankListType m_CurrentRankListType = RankListType::None;
};
}    // namespace game
