/*
 * Keeps the player's standing in each league. Every new rating moves the old rating and class into
 * the prev fields, and a promotion is found by comparing the two classes. Ranks and play counts
 * are set separately.
 */
#include "game/player/YxUserLeagueInfo.h"

#include "engine/base/Format.h"
#include "game/player/YxDataManager.h"
#include "game/settings/YxServerTime.h"

namespace game
{
float LeagueInfo::WinRate() const
{
    // Three wins in four games give 75. Without games the rate is 0, which avoids dividing by
    // zero.
    return playCount == 0 ? 0 : float(winCount) / float(playCount) * 100;
}

std::string LeagueInfo::WinRateText() const
{
    return engine::Format("{0:0}", WinRate());
}

LeagueClass YxUserLeagueInfo::GetPromotedLeagueClass(eGameMode mode)
{
    const LeagueInfo& league = GetUserLeagueInfo(mode);
    // Relies on higher classes having higher enum values. Setting the same rating again makes both
    // classes equal, so the promotion is no longer reported.
    return league.leagueClass > league.prevLeagueClass ? league.leagueClass : LeagueClass::None;
}

void YxUserLeagueInfo::UpdatUserLeagueInfo(const YxNetwork::NetMyLeagueInfo& ratings)
{
    UpdateUserLeagueInfo(eGameMode::SPEED, ratings.speed_rating);
    GetUserLeagueInfo(eGameMode::SPEED).rank = ratings.speed_rank;
    UpdateUserLeagueInfo(eGameMode::ITEMTEAM, ratings.item_rating);
    GetUserLeagueInfo(eGameMode::ITEMTEAM).rank = ratings.item_rank;
}

void YxUserLeagueInfo::UpdateUserLeagueInfo(eGameMode mode, int32_t rating)
{
    LeagueInfo& league = GetUserLeagueInfo(mode);
    league.prevRating = std::exchange(league.rating, rating);
    league.prevLeagueClass =
        std::exchange(league.leagueClass, YxDataManager::Get().GetLeagueClassFromRating(rating));
}

void YxUserLeagueInfo::UpdateUserLeagueInfo(eGameMode mode, const YxNetwork::R_PROFILE& counts)
{
    LeagueInfo& league = GetUserLeagueInfo(mode);
    league.playCount = counts.play_count;
    league.winCount = counts.win_count;
    league.lossCount = counts.loss_count;
    league.retiredCount = counts.retired_count;
}

void YxUserLeagueInfo::SetUserLeagueUpdateTime()
{
    // Stores when the minute ends, not when the update happened.
    m_LastUpdateTime = YxServerTime::Get().GetEndTime(std::chrono::minutes(1));
}

bool YxUserLeagueInfo::RefreshUserLeague() const
{
    return m_LastUpdateTime <= YxServerTime::Get().Current();
}
}    // namespace game
