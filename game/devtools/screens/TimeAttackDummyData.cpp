/*
 * Writes a made-up ranking for the first track into YxDataManager, along with the names of its
 * players, and fills the info for the rank announcement. The account takes the place ownRank; if
 * that is outside 1 to runs, it isn't ranked.
 */
#include "game/devtools/screens/TimeAttackDummyData.h"

#include "game/player/YxDataManager.h"
#include "game/player/YxUserInfo.h"

namespace game
{
DESCRIBE(TimeAttackModeMenuUIDummyData, nicknames, runs, ownRank)
DESCRIBE(PopupRankPromotionDummyData, nRank)

void TimeAttackModeMenuUIDummyData::Initialize()
{
    YxDataManager& cache = YxDataManager::Get();
    const YxAccountInfo& account = YxUserInfo::Get().Account();
    const std::vector<YxTrackData> tracks = cache.GetTimeAttackTrackList();
    if (tracks.empty())
        return;
    std::vector<YxNetwork::RankList> ranking;
    std::vector<YxNetwork::UserSimpleInfo> users;
    for (int rank = 1; rank <= runs; ++rank)
    {
        const int32_t uuid = rank == ownRank ? int32_t(account.AccountUID()) : 1000 + rank;
        // Times rise with the rank, so the list is already sorted: 101,637 for rank 1, then
        // 102,074.
        ranking.push_back({.uuid = uuid, .lap_time = 101'200 + 437 * rank});
        // The account replaces a nickname instead of shifting the others: with ownRank 2, the
        // second nickname is skipped and rank 3 still gets the third.
        if (rank == ownRank)
            users.push_back({.uuid = uuid, .nick_name = account.Nickname()});
        else if (rank <= std::ssize(nicknames))
            users.push_back({.uuid = uuid, .nick_name = nicknames[size_t(rank - 1)]});
    }
    cache.SetTimeAttackRankData(tracks.front().Index(), ranking);
    cache.ClearAllUserInfoData();
    cache.SetAllUserInfoData(users);
}

PopupRankPromotion::PopupInfo PopupRankPromotionDummyData::GetDummyPopupInfo()
{
    PopupRankPromotion::PopupInfo info;
    info.nRank = nRank;
    return info;
}
}    // namespace game
