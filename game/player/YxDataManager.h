// Data from the web server about item types, leagues, levels, tracks, rankings and other players,
// but not what the player owns.
//
// Rows that aren't in use are skipped, except for leagues. Invalid item types are logged and
// skipped. Returned pointers are valid until their table changes.
#pragma once

#include "engine/base/OrderedMap.h"
#include "game/core/YxSingleton.h"
#include "game/player/YxItemData.h"
#include "game/player/YxLeagueData.h"
#include "game/player/YxRankData.h"

namespace game
{
class YxDataManager : public YxSingleton<YxDataManager>
{
public:
    template <class Row> using Rows = const std::vector<Row>&;

    void ClearAllData();

    // --- item types: rows are added, and replace those with the same index ---
    void SetBodyItemData(Rows<YxNetwork::S_CAR> rows);
    void SetSpoilerItemData(Rows<YxNetwork::S_SPOILER> rows);
    void SetWheelItemData(Rows<YxNetwork::S_TIRE> rows);
    void SetCharacterItemData(Rows<YxNetwork::S_CHARACTER> rows);
    void SetCarSetItemData(Rows<YxNetwork::S_CARSET> rows);
    void SetChipItemData(Rows<YxNetwork::S_CHIP> rows);
    void SetChestItemData(Rows<YxNetwork::S_CHEST> rows);
    void AddItemData(eSHARE_INDEX category, std::shared_ptr<const YxItemData> data);
    void ClearItemData() { m_Data.Clear(); }

    template <class Kind = YxItemData>
    std::shared_ptr<const Kind> GetItemData(eSHARE_INDEX category, int32_t index) const
    {
        const auto* const data = m_Data.Find(category, index);
        return data ? std::dynamic_pointer_cast<const Kind>(*data) : nullptr;
    }
    std::shared_ptr<const YxCarSetItemData> GetCarSetDataWithBodyIndex(int32_t bodyIndex) const;

    // --- leagues; all classes up to the highest one in use are open ---
    void SetLeagueData(Rows<YxNetwork::S_LEAGUE> rows);
    void AddLeagueData(const YxLeagueData& data);
    // Sets the highest rating of each class to one below the lowest rating of the next class.
    void SetLeagueMaxRating();
    void ClearLeagueData();

    const YxLeagueData* GetLeagueData(LeagueClass leagueClass) const;
    const YxLeagueRatingRange* GetLeagueClassRatingRange(LeagueClass leagueClass) const;
    LeagueClass MaxOpenedLeagueClass() const { return m_MaxOpenedLeagueClass; }
    bool IsLeagueOpened(LeagueClass league) const { return league <= m_MaxOpenedLeagueClass; }
    LeagueClass GetLeagueClassFromRating(int32_t rating) const;    // at most the highest open class

    // --- opening hours of leagues; a mode's first open row counts ---
    void SetGameModeOpenTimeData(Rows<YxNetwork::LeagueOpenTime> rows);
    void AddGameModeOpenTimeData(const YxNetwork::LeagueOpenTime& row);
    void ClearGameModeData() { m_GameModeOpenTimes.clear(); }
    const YxGameModeOpenTimeData* GetGameModeOpenTimeData(eGameMode mode) const;
    bool IsOpenNow(eGameMode mode) const;    // also true if the mode has no opening hours

    // --- levels; the experience required for an unknown one is -1 ---
    void SetLevelData(Rows<YxNetwork::S_LEVEL> rows);
    void AddLevelData(LevelType type, const YxLevelData& data);
    void ClearLevelData() { m_LevelTable.clear(); }

    const YxLevelData* GetLevelData(LevelType type, int32_t level) const;
    int32_t GetRequiredExpAt(LevelType type, int32_t level) const;
    int32_t GetRequiredAccountExpAt(int32_t level) const;
    int32_t GetRequiredVehicleExpAt(int32_t level) const;
    int32_t GetRequiredCharacterExpAt(int32_t level) const;

    // --- tracks: each has a row for every mode and class in which it is raced ---
    void SetTrackData(Rows<YxNetwork::S_MAP> rows);
    void AddTrackData(const YxTrackData& track);
    void ClearTrackData() { m_TrackData.clear(); }

    const std::vector<YxTrackData>& Tracks() const { return m_TrackData; }
    const YxTrackData* GetTrackData(int32_t index) const;
    // If the track has several rows, returns the one with the highest league class.
    const YxTrackData* GetTrackData(std::string_view sceneName) const;
    std::vector<YxTrackData> GetTrackListByLeague(eGameMode mode, LeagueClass leagueClass) const;
    // Returns the mode's tracks in the highest league class that any mode has. Empty if this mode
    // has no tracks in that class.
    std::vector<YxTrackData> GetAllTrackList(eGameMode mode) const;
    std::vector<YxTrackData> GetTimeAttackTrackList() const;
    LeagueClass GetUnlockedLeague(eGameMode mode, std::string_view trackName) const;

    // --- league rankings ---
    void SetLeagueRankingData(eGameMode mode, Rows<YxNetwork::NetUserRankingInfo> rows);
    void AddDummyRanking();    // a hundred made-up players, for UI development
    void ClearRankingData() { m_LeagueRankings.clear(); }

    const std::vector<YxLeagueRankData>* GetRankingList(eGameMode mode) const;
    bool RefreshLeagueRanking() const;    // true if no ranking arrived in the last minute

    // --- time attack rankings, for one track at a time ---
    void SetTimeAttackRankData(int32_t mapIndex, Rows<YxNetwork::RankList> rows);
    void ClearTimeAttackRankData() { m_TimeAttackRankDataByTrack.clear(); }
    const YxTimeAttackRankData* GetTimeAttackRankDataByMapIndex(int32_t mapIndex,
                                                                int32_t rank) const;
    std::vector<YxTimeAttackRankData> GetTimeAttackRankListByMapIndex(int32_t mapIndex) const;

    // The time attack run that the player's laps are compared with; empty if there is none.
    void SetTimeAttackTopRankData(YxNetwork::TrackOneTimes run) { m_TopRankInfo = std::move(run); }
    const YxNetwork::TrackOneTimes& GetTimeAttackTopRankData() const { return m_TopRankInfo; }

    void SetTimeAttackRenewalRankData(Rows<YxTimeAttackRankData> records);
    void AddTimeAttackRenewalRankData(int32_t uuid, const YxTimeAttackRankData& record);
    const YxTimeAttackRankData* GetTimeAttackRenewalRankData(int32_t uuid) const;

    // --- names of other players; rows are added ---
    void SetAllUserInfoData(Rows<YxNetwork::UserSimpleInfo> users);
    void AddAllUserInfoData(int32_t uuid, const YxNetwork::UserSimpleInfo& user);
    void ClearAllUserInfoData() { m_AllUserInfoData.Clear(); }

    const YxNetwork::UserSimpleInfo* GetUserInfoData(int32_t uuid) const;
    std::vector<YxNetwork::UserSimpleInfo> GetAllUserInfoDataList() const;

private:
    template <class Kind, class Row> void SetItemData(eSHARE_INDEX category, Rows<Row> rows);

    engine::TwoKeyMap<eSHARE_INDEX, int32_t, std::shared_ptr<const YxItemData>> m_Data;
    std::vector<YxLeagueData> m_LeagueData;
    LeagueClass m_MaxOpenedLeagueClass = LeagueClass::None;
    std::map<eGameMode, YxGameModeOpenTimeData> m_GameModeOpenTimes;
    std::map<std::pair<LevelType, int32_t>, YxLevelData> m_LevelTable;
    std::vector<YxTrackData> m_TrackData;
    std::map<eGameMode, std::vector<YxLeagueRankData>> m_LeagueRankings;
    DateTime m_RankingUpdateTime = EarliestDate;
    std::map<int32_t, std::vector<YxTimeAttackRankData>> m_TimeAttackRankDataByTrack;
    YxNetwork::TrackOneTimes m_TopRankInfo;
    std::map<int32_t, YxTimeAttackRankData> m_dicRenewalRankInfo;
    engine::OrderedMap<int32_t, YxNetwork::UserSimpleInfo> m_AllUserInfoData;
};
}    // namespace game
