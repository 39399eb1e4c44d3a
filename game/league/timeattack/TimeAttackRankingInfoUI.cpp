/*
 * Redraws the ranking list and the separate row for the player's own result. OwnRankDataOn looks
 * for the player in the cached ranking and otherwise builds a substitute entry marked Unranked.
 * SetInfo writes that entry to the labels, and SetTimeAttackRankingInfo decides whether the row is
 * visible.
 */
#include "game/league/timeattack/TimeAttackRankingInfoUI.h"

#include "game/core/logs/YxLog.h"
#include "game/league/timeattack/TimeAttackRankingScrollView.h"
#include "game/league/timeattack/TimeAttackTrackScrollView.h"
#include "game/player/YxDataManager.h"
#include "game/player/YxUserInfo.h"
#include "game/results/times/BestTimes.h"
#include "game/results/times/YxIngameUILabelTime.h"
#include "game/ui/widgets/UILocalizedLabel.h"

namespace game
{
DESCRIBE(TimeAttackMyRankingInfo, ranking, nickName, lapTime)
REQUIRED(TimeAttackMyRankingInfo, ranking, nickName, lapTime)
DESCRIBE(TimeAttackRankingInfoUI, rankingUserList, m_MyRankingInfo)
REQUIRED(TimeAttackRankingInfoUI, m_MyRankingInfo)

namespace
{
constexpr int32_t LastListedRank = 100;

YxTimeAttackRankData OwnRankDataOn(int32_t trackIndex)
{
    const auto uuid = int32_t(YxUserInfo::Get().Account().AccountUID());
    const auto runs = YxDataManager::Get().GetTimeAttackRankListByMapIndex(trackIndex);
    const auto own = std::ranges::find(runs, uuid, &YxTimeAttackRankData::uuid);
    if (own != runs.end())
        return *own;
    // The best time on this device.
    const auto stored = int32_t(1000 * StoredTimeAttackTime(trackIndex));
    // If the list lacks the player, a stored 83.5 s becomes 83500 ms; if the list is empty, the
    // time is 0.
    return {trackIndex, TimeAttackMyRankingInfo::Unranked, runs.empty() ? 0 : stored, uuid, "ME"};
}
}    // namespace

void TimeAttackMyRankingInfo::SetInfo(const YxTimeAttackRankData& run)
{
    YxLog::Nor("SetInfo ", run.uuid());
    nickName->SetUntrustedText(
        ShownNickname(YxUserInfo::Get().Account().Nickname(), uint64_t(int64_t(run.uuid()))));
    const bool isUnranked = run.Ranking() == Unranked;
    if (isUnranked)
        ranking->SetText("Text_NO_Ranking");
    else
        ranking->SetRawText(std::to_string(run.Ranking()));
    // A time from the server is only shown if the server also sent the player's details.
    const bool showsTime = isUnranked || YxDataManager::Get().GetUserInfoData(run.uuid());
    // 83500 ms becomes 83.5 s; a ranked run without user details gives 0.
    lapTime->SetRawText(ClockText(showsTime ? float(run.LapTime()) / 1000 : 0));
}

void TimeAttackRankingInfoUI::Initialize()
{
    Super::Initialize();
    ShowUI();
    SetTimeAttackRankingInfo();
}

void TimeAttackRankingInfoUI::SetTimeAttackRankingInfo()
{
    // Without the list, the player's own row isn't updated either.
    if (!rankingUserList)
        return;
    rankingUserList->Initialize();
    const YxTrackData* const track = ChosenTimeAttackTrack();
    if (!track)
        return;
    const YxTimeAttackRankData own = OwnRankDataOn(track->Index());
    m_MyRankingInfo->SetInfo(own);
    // Rank 57 is already in the list, so the row is hidden; rank 101 and Unranked (10000) are
    // above 100 and show it.
    m_MyRankingInfo->Object().SetActive(own.Ranking() > LastListedRank);
}
}    // namespace game
