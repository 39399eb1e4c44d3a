/*
 * Lists the cached ranking of one league and draws its rows. Initialize stores the league before
 * it builds the list, because GetScrollListData picks the ranking by that mode. Each row then
 * reaches its cell through SetInfo, which turns the rating into an emblem and the rank into a
 * picture or a label.
 */
#include "game/league/ranking/LeagueRankingScrollView.h"

#include "engine/widget/picture/Sprite.h"
#include "game/player/YxDataManager.h"
#include "game/results/ProfileIcon.h"
#include "game/results/classes/LeagueEmblem.h"
#include "game/ui/widgets/UILocalizedLabel.h"

namespace game
{
DESCRIBE(LeagueRankingScrollViewItemContents, m_Filled, rankLabel, userNickname, userRating,
         rank1Image, rank2Image, rank3Image, userIcon, leagueIcon, userSprite1, userSprite2)
REQUIRED(LeagueRankingScrollViewItemContents, m_Filled, rankLabel, userNickname, userRating,
         rank1Image, rank2Image, rank3Image, userIcon, leagueIcon, userSprite1, userSprite2)
DESCRIBE(LeagueRankingScrollView, emptyLabelObj)
REQUIRED(LeagueRankingScrollView, emptyLabelObj)

// --- a row ---

void LeagueRankingScrollViewItemContents::SetInfo(std::optional<YxLeagueRankData> row)
{
    YxScrollViewItemContentsOf::SetInfo(row);
    m_Filled->SetActive(row.has_value());
    // The hidden widgets keep their last values; the next real row sets all of them again.
    if (!row)
        return;
    userNickname->SetUntrustedText(row->Nickname());
    userRating->SetRawText(std::to_string(row->Rating()));
    ShowCharacterIcon(*userIcon, row->CharacterIcon());
    leagueIcon->SetSpriteName(
        EmblemName(YxDataManager::Get().GetLeagueClassFromRating(row->Rating())));
    SetRank(row->Rank());
    userSprite1->SetActive(row->IsUser());
    userSprite2->SetActive(row->IsUser());
}

void LeagueRankingScrollViewItemContents::SetRank(int32_t rank)
{
    // Rank 2 shows only rank2Image, rank 4 shows only the label with "4", and 0 or less shows the
    // label with the text for no ranking.
    rank1Image->Object().SetActive(rank == 1);
    rank2Image->Object().SetActive(rank == 2);
    rank3Image->Object().SetActive(rank == 3);
    rankLabel->Object().SetActive(rank < 1 || rank > 3);
    if (rank < 1)
        rankLabel->SetText("Text_NO_Ranking");
    else
        rankLabel->SetRawText(std::to_string(rank));
}

// --- the list ---

void LeagueRankingScrollView::Initialize(eGameMode mode)
{
    m_GameMode = mode;
    SetScrollView();
    emptyLabelObj->SetActive(m_ScrollListData.empty());
    // The distance from the start is the index to scroll to: an own row in third place gives 2.
    const auto own = std::ranges::find_if(m_ScrollListData, &YxLeagueRankData::IsUser);
    if (own != m_ScrollListData.end())
        scrollView->MoveToItemPos2(int(own - m_ScrollListData.begin()));
}

std::vector<YxLeagueRankData> LeagueRankingScrollView::GetScrollListData()
{
    const auto* const ranking = YxDataManager::Get().GetRankingList(m_GameMode);
    // An empty list makes Initialize show emptyLabelObj.
    return ranking ? *ranking : std::vector<YxLeagueRankData>();
}
}    // namespace game
