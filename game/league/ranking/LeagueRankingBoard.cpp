/*
 * Shows the ranking of one league at a time and switches between leagues and list types with
 * toggles. Initialize stores the player's own row for both leagues, so changing tabs needs no new
 * data for it. Every change of tab ends in ShowRankingList, which lays out the board, refills the
 * list and recolours the tab labels. Initialize has to come first, because the own rows are read
 * without checking that they exist.
 */
#include "game/league/ranking/LeagueRankingBoard.h"

#include "engine/widget/control/Button.h"
#include "engine/widget/control/Toggle.h"
#include "game/league/ranking/LeagueRankingScrollView.h"
#include "game/player/YxUserInfo.h"
#include "game/ui/widgets/UILocalizedLabel.h"

namespace game
{
DESCRIBE(LeagueRankingBoard, speedModeToggle, itemModeToggle, rankListTypeAllToggle,
         rankListTypeFriendsToggle, speedModeLabel, itemModeLabel, rankListTypeAllLabel,
         rankListTypeFriendsLabel, selectedLabelColor, unselectedLabelColor, userRankInfoButton,
         userRankInfoParent, userRankInfo, leagueRankingListParent, leagueRankingList,
         userRankedGridPositionY, userUnrankedGridPositionY, userRankedPanelSizeY,
         userUnrankedPanelSizeY)
REQUIRED(LeagueRankingBoard, speedModeToggle, itemModeToggle, rankListTypeAllToggle,
         rankListTypeFriendsToggle, speedModeLabel, itemModeLabel, rankListTypeAllLabel,
         rankListTypeFriendsLabel, userRankInfoButton, userRankInfoParent, userRankInfo,
         leagueRankingListParent, leagueRankingList)

YxLeagueRankData LeagueRankingBoard::OwnRow(eGameMode mode)
{
    return YxLeagueRankData(YxUserInfo::Get().League().GetUserLeagueInfo(mode));
}

void LeagueRankingBoard::Initialize(eGameMode mode, YxLeagueRankData ownSpeedRow,
                                    YxLeagueRankData ownItemRow)
{
    m_UserSpeedModeRankData = std::move(ownSpeedRow);
    m_UserItemModeRankData = std::move(ownItemRow);
    // The fields are set before the toggles. If the board is initialized again, the handlers from
    // last time are still attached, but they find no change and don't rebuild the list.
    m_CurrentGameMode = mode;
    m_CurrentRankListType = RankListType::All;
    speedModeToggle->SetOn(mode == eGameMode::SPEED);
    itemModeToggle->SetOn(mode == eGameMode::ITEMTEAM);
    rankListTypeAllToggle->SetOn(true);

    speedModeToggle->m_OnChange.Set([this] { OnToggle_GameMode(eGameMode::SPEED); });
    itemModeToggle->m_OnChange.Set([this] { OnToggle_GameMode(eGameMode::ITEMTEAM); });
    rankListTypeAllToggle->m_OnChange.Set([this] { OnToggle_RankListType(RankListType::All); });
    rankListTypeFriendsToggle->m_OnChange.Set([this]
                                              { OnToggle_RankListType(RankListType::Friends); });
    userRankInfoButton->m_OnClick.Set({this, &LeagueRankingBoard::OnPressButton_UserInfo});
    ShowRankingList();
}

void LeagueRankingBoard::ShowRankingList()
{
    const YxLeagueRankData& own = GetUserRankInfo();
    // Ranks count from 1, so anything lower means that the player has no rank.
    const bool isRanked = own.Rank() >= 1;
    userRankInfoParent->SetActive(!isRanked);
    if (!isRanked)
        userRankInfo->SetInfo(own);

    // A player without a rank needs space for the extra row, so the list gets shorter and moves.
    // With the default values it loses 80 in height (370 to 290) and moves up by 40 (-120 to -80).
    // Half of the lost height equals the move, so the top edge stays where it is and the space
    // appears at the bottom.
    leagueRankingListParent->SetLocalPosition(
        {0, isRanked ? userRankedGridPositionY : userUnrankedGridPositionY, 0});
    engine::Panel& window = leagueRankingList->scrollView->GetPanel();
    // Only the height changes. The centre and width are kept.
    window.SetClipRegion(
        window.ClipCentre(),
        {window.ClipSize().x, isRanked ? userRankedPanelSizeY : userUnrankedPanelSizeY});
    // Stops a scroll that is still running, which would otherwise carry on in the new list.
    leagueRankingList->scrollView->StopMoving();
    leagueRankingList->Initialize(m_CurrentGameMode);
    UpdateRankListTypeLabel();
}

const YxLeagueRankData& LeagueRankingBoard::GetUserRankInfo() const
{
    // Both rows must be set. Every mode except SPEED gets the item row.
    return m_CurrentGameMode == eGameMode::SPEED ? *m_UserSpeedModeRankData
                                                 : *m_UserItemModeRankData;
}

void LeagueRankingBoard::UpdateRankListTypeLabel()
{
    const auto tint = [this](UILocalizedLabel& label, bool isSelected)
    { label.SetColour(isSelected ? selectedLabelColor : unselectedLabelColor); };
    tint(*speedModeLabel, m_CurrentGameMode == eGameMode::SPEED);
    tint(*itemModeLabel, m_CurrentGameMode == eGameMode::ITEMTEAM);
    tint(*rankListTypeAllLabel, m_CurrentRankListType == RankListType::All);
    tint(*rankListTypeFriendsLabel, m_CurrentRankListType == RankListType::Friends);
}

void LeagueRankingBoard::OnToggle_GameMode(eGameMode mode)
{
    // A toggle that was switched off stops at the first condition, so it can't overwrite the mode.
    // exchange stores the new mode and returns the old one: going from SPEED to ITEMTEAM returns
    // SPEED, which differs, so the list is rebuilt. Choosing ITEMTEAM again returns ITEMTEAM, and
    // nothing happens.
    if (engine::Toggle::Current()->IsOn() && std::exchange(m_CurrentGameMode, mode) != mode)
        ShowRankingList();
}

void LeagueRankingBoard::OnToggle_RankListType(RankListType type)
{
    // Works like OnToggle_GameMode, so choosing the current list type again doesn't reset the
    // scrolling.
    if (engine::Toggle::Current()->IsOn() && std::exchange(m_CurrentRankListType, type) != type)
        ShowRankingList();
}

void LeagueRankingBoard::OnPressButton_UserInfo()
{
    constexpr float SpringStrength = 8;
    if (const auto& own = userRankInfo->Info(); own && own->Rank() >= 1)
        leagueRankingList->scrollView->ScrollToItemPos2(own->Rank() - 1, SpringStrength);
}
}    // namespace game
