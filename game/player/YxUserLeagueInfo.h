// Where the player stands in the leagues: that of speed under SPEED, that of items under ITEMTEAM.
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
    int32_t rank = 0;    // below 1: unranked
};

class YxUserLeagueInfo
{
public:
    LeagueInfo& GetUserLeagueInfo(eGameMode mode) { return m_UserLeagueInfo[mode]; }
    LeagueClass GetUserLeagueClass(eGameMode mode) { return GetUserLeagueInfo(mode).leagueClass; }
    int32_t GetUserRating(eGameMode mode) { return GetUserLeagueInfo(mode).rating; }
    LeagueClass GetPromotedLeagueClass(eGameMode mode);    // None unless the last rating raised it

    void UpdatUserLeagueInfo(const YxNetwork::NetMyLeagueInfo& ratings);    // both leagues
    void UpdateUserLeagueInfo(eGameMode mode, int32_t rating);
    void UpdateUserLeagueInfo(eGameMode mode, const YxNetwork::R_PROFILE& counts);

    // What the server has just told is good for a minute; then it is worth asking again.
    void SetUserLeagueUpdateTime();
    bool RefreshUserLeague() const;

private:
    std::map<eGameMode, LeagueInfo> m_UserLeagueInfo;
    DateTime m_LastUpdateTime = EarliestDate;
};
}    // namespace game
