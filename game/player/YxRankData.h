/*
 * Holds single rows of the league and time-attack rankings. Each row is a snapshot: its values are
 * set on construction, there are no setters, and later changes to the account or standings don't
 * reach it. A new result therefore needs a new row.
 */
#pragma once

#include "game/player/YxUserLeagueInfo.h"

namespace game
{
class YxLeagueRankData
{
public:
    YxLeagueRankData(uint64_t uuid, int32_t rank, int32_t rating, const std::string& nickname,
                     int32_t characterId);
    explicit YxLeagueRankData(const LeagueInfo& league);    // the player's own row

    uint64_t Uuid() const { return m_Uuid; }
    int32_t Rank() const { return m_Rank; }
    const std::string& Nickname() const { return m_Nickname; }
    int32_t Rating() const { return m_Rating; }
    game::LeagueClass LeagueClass() const { return m_LeagueClass; }
    bool IsUser() const { return m_IsUser; }    // true for the local player
    const std::string& CharacterIcon() const { return m_CharacterIcon; }    // can be empty

private:
    uint64_t m_Uuid;
    int32_t m_Rank;
    std::string m_Nickname;
    int32_t m_Rating;
    // Worked out from the rating on construction, not sent with the row.
    game::LeagueClass m_LeagueClass;
    bool m_IsUser;
    std::string m_CharacterIcon;
};

class YxTimeAttackRankData
{
public:
    YxTimeAttackRankData(int32_t mapIndex, int32_t ranking, int32_t lapTime, int32_t uuid,
                         std::string nickname);
    // The name is left empty here, so a caller that shows it must get it elsewhere.
    YxTimeAttackRankData(int32_t mapIndex, int32_t ranking, const YxNetwork::RankList& row)
        : YxTimeAttackRankData(mapIndex, ranking, row.lap_time, row.uuid, "")
    {
    }
    // For a run without a map or a position. Real positions start at 1, so a ranking of 0 can't be
    // mistaken for one.
    YxTimeAttackRankData(int32_t lapTime, int32_t uuid)
        : YxTimeAttackRankData(0, 0, lapTime, uuid, "")
    {
    }

    int32_t uuid() const { return m_uuid; }
    int32_t Ranking() const { return m_Ranking; }    // starts at 1
    int32_t LapTime() const { return m_LapTime; }    // time of the whole run, in milliseconds
    int32_t Map_Index() const { return m_Map_Index; }
    const std::string& NickName() const { return m_NickName; }

private:
    int32_t m_uuid;
    int32_t m_Ranking;
    int32_t m_LapTime;
    int32_t m_Map_Index;
    std::string m_NickName;
};
}    // namespace game
