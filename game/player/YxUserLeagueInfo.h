// The player's league standings: the speed league under SPEED, the item league under ITEMTEAM.
#pragma once

#include "game/context/GameMode.h"
#include "game/core/DateTime.h"
#include "game/data/YxTrackData.h"
#include "game/protocol/web/RankingRecords.h"

#include <map>

namespace game
{
struct LeagueInfo
{
    float WinRate() const;    // in percent
    std::string WinRateText() const;

    LeagueClass leagueClass = LeagueClass::Bronze;
    LeagueClass prevLeagueClass = LeagueClass::Bronze;
    LeagueClass peakLeagueClass = LeagueClass::Bronze;
    int32_t rating = 0;
    int32_t prevRating = 0;
    int32_t peakRating = 0;
    int32_t winCount = 0;
    int32_t lossCount = 0;
    int32_t retiredCount = 0;
    int32_t playCount = 0;
    int32_t rank = 0;    // 0 or less if the player is unranked
};

class YxUserLeagueInfo
{
public:
    LeagueInfo& GetUserLeagueInfo(eGameMode mode) { return m_UserLeagueInfo[mode]; }
    LeagueClass GetUserLeagueClass(eGameMode mode) { return GetUserLeagueInfo(mode).leagueClass; }
    int32_t GetUserRating(eGameMode mode) { return GetUserLeagueInfo(mode).rating; }
    // Returns None unless the latest rating brought a promotion.
    LeagueClass GetPromotedLeagueClass(eGameMode mode);

    void UpdatUserLeagueInfo(const YxNetwork::NetMyLeagueInfo& ratings);    // updates both leagues
    void UpdateUserLeagueInfo(eGameMode mode, int32_t rating);
    void UpdateUserLeagueInfo(eGameMode mode, const YxNetwork::R_PROFILE& counts);

    // SetUserLeagueUpdateTime marks the standings as up to date for a minute. RefreshUserLeague
    // returns true when that minute is over.
    void SetUserLeagueUpdateTime();
    bool RefreshUserLeague() const;

private:
    std::map<eGameMode, LeagueInfo> m_UserLeagueInfo;
    DateTime m_LastUpdateTime = EarliestDate;
};
}    // namespace game
