/*
 * Turns the server's rows into lookup tables and answers questions about them. The Set functions
 * pick the usable rows and pass most of them to Add functions, which decide whether the first or
 * the last row with the same key wins. Some Set functions clear their table first, while those for
 * item types, time attack records and player names add to it. Lookups mostly return a pointer into
 * a table, or null if nothing matches; item types are shared instead, so their holders can outlive
 * a table change.
 */
#include "game/player/YxDataManager.h"

#include "engine/base/Format.h"
#include "game/settings/YxServerTime.h"

#include <stdexcept>

namespace game
{
using namespace YxNetwork;

static void WarnAboutDuplicate(std::string_view what, int32_t key)
{
    engine::Warn(
        engine::Format("the server has sent {0} {1} twice, the first one is kept", what, key));
}

// Uses find instead of operator[], so asking for an unknown key gives null and doesn't add an
// entry. The key's type comes from the map alone, which lets GetLevelData pass a braced pair.
template <class Map>
static const typename Map::mapped_type* ValueAt(const Map& map, const typename Map::key_type& key)
{
    const auto found = map.find(key);
    return found == map.end() ? nullptr : &found->second;
}

// Returns the first row whose getter gives `key`, or null. The pointer leads into the vector, so
// adding a row can invalidate it. `key` must have exactly the getter's return type, or the
// template doesn't match.
template <class Row, class Key>
static const Row* FindRow(const std::vector<Row>& rows, Key (Row::*keyOf)() const, Key key)
{
    const auto found = std::ranges::find(rows, key, keyOf);
    return found == rows.end() ? nullptr : &*found;
}

void YxDataManager::ClearAllData()
{
    ClearItemData();
    ClearTrackData();
    ClearLevelData();
    ClearLeagueData();
    ClearRankingData();
    ClearAllUserInfoData();
    ClearTimeAttackRankData();
    ClearGameModeData();
}

// --- item types ---

template <class Kind, class Row>
void YxDataManager::SetItemData(eSHARE_INDEX category, Rows<Row> rows)
{
    for (const Row& row : rows)
    {
        if (row.is_use != 1)
            continue;
        // The try is inside the loop, so a row that its constructor rejects costs that row and not
        // the rest of the table.
        try
        {
            AddItemData(category, std::make_shared<Kind>(row));
        }
        catch (const std::invalid_argument& fault)
        {
            engine::Warn(engine::Format("table {0}, row {1}: {2}, the row is skipped",
                                        engine::EnumName(category), row.index, fault.what()));
        }
    }
}

void YxDataManager::SetBodyItemData(Rows<S_CAR> rows)
{
    // Kind has to be named because no argument mentions it. Row is deduced from the vector.
    SetItemData<YxBodyItemData>(eSHARE_INDEX::CAR, rows);
}

void YxDataManager::SetSpoilerItemData(Rows<S_SPOILER> rows)
{
    SetItemData<YxSpoilerItemData>(eSHARE_INDEX::SPOILER, rows);
}

void YxDataManager::SetWheelItemData(Rows<S_TIRE> rows)
{
    SetItemData<YxWheelItemData>(eSHARE_INDEX::TIRE, rows);
}

void YxDataManager::SetCharacterItemData(Rows<S_CHARACTER> rows)
{
    SetItemData<YxCharacterItemData>(eSHARE_INDEX::CHARACTER, rows);
}

void YxDataManager::SetCarSetItemData(Rows<S_CARSET> rows)
{
    SetItemData<YxCarSetItemData>(eSHARE_INDEX::CAR_SET, rows);
}

void YxDataManager::SetChipItemData(Rows<S_CHIP> rows)
{
    SetItemData<YxChipItemData>(eSHARE_INDEX::CHIP, rows);
}

void YxDataManager::SetChestItemData(Rows<S_CHEST> rows)
{
    SetItemData<YxChestItemData>(eSHARE_INDEX::CHEST, rows);
}

// Ignores null. Replacing an entry doesn't touch the old object, so whoever still shares it keeps
// the old data.
void YxDataManager::AddItemData(eSHARE_INDEX category, std::shared_ptr<const YxItemData> data)
{
    if (data)
        m_Data.Set(category, data->Index(), data);
}

std::shared_ptr<const YxCarSetItemData>
YxDataManager::GetCarSetDataWithBodyIndex(int32_t bodyIndex) const
{
    // Sets are stored by their own index, so finding one by its body means going through them all.
    // The cast skips entries of another kind, which AddItemData would accept under this category.
    // If several sets have the body, the first in the map's order is returned.
    if (const auto* const sets = m_Data.Find(eSHARE_INDEX::CAR_SET))
        for (const auto& [index, data] : *sets)
            if (auto set = std::dynamic_pointer_cast<const YxCarSetItemData>(data);
                set && set->BodyIndex() == bodyIndex)
                return set;
    return nullptr;
}

// --- leagues ---

void YxDataManager::SetLeagueData(Rows<S_LEAGUE> rows)
{
    // Without this, a second delivery would be refused row by row as duplicates, and the old
    // values would stay.
    ClearLeagueData();
    for (const S_LEAGUE& row : rows)
        AddLeagueData(YxLeagueData(row));
    // Has to come after the loop, because a class needs the lowest rating of the next one, and the
    // rows may come in any order.
    SetLeagueMaxRating();
}

void YxDataManager::AddLeagueData(const YxLeagueData& data)
{
    if (GetLeagueData(data.LeagueClass()))
        return WarnAboutDuplicate("league class", int32_t(data.LeagueClass()));
    m_LeagueData.push_back(data);
    // A locked class is stored too, but doesn't raise the limit. With classes 1 and 2 open and 3
    // locked, the limit is 2. With 1 and 3 open and 2 locked it is 3, and IsLeagueOpened then
    // accepts class 2 as well.
    if (!data.IsLocked())
        m_MaxOpenedLeagueClass = std::max(m_MaxOpenedLeagueClass, data.LeagueClass());
}

// If class 2 starts at 1000, class 1 ends at 999. The top class, and a class whose next number is
// missing, keep the highest rating they already had.
void YxDataManager::SetLeagueMaxRating()
{
    // Calculates in 64 bits, because the server's numbers may be at the limits of int32_t.
    for (YxLeagueData& league : m_LeagueData)
        if (const auto* const next = GetLeagueData(LeagueClass(int64_t(league.LeagueClass()) + 1)))
            league.SetMaxRating(int32_t(int64_t(next->MinRating()) - 1));
}

void YxDataManager::ClearLeagueData()
{
    m_LeagueData.clear();
    // AddLeagueData can only raise this value, so it has to be reset along with the rows.
    m_MaxOpenedLeagueClass = LeagueClass::None;
}

const YxLeagueData* YxDataManager::GetLeagueData(LeagueClass leagueClass) const
{
    return FindRow(m_LeagueData, &YxLeagueData::LeagueClass, leagueClass);
}

const YxLeagueRatingRange* YxDataManager::GetLeagueClassRatingRange(LeagueClass leagueClass) const
{
    const YxLeagueData* const league = GetLeagueData(leagueClass);
    return league ? &league->RatingRange() : nullptr;
}

LeagueClass YxDataManager::GetLeagueClassFromRating(int32_t rating) const
{
    // The view passes on each league's row as it is needed, without building a second list.
    return LeagueClass(
        ClassOfRating(m_LeagueData | std::views::transform(&YxLeagueData::Row), rating));
}

void YxDataManager::SetGameModeOpenTimeData(Rows<LeagueOpenTime> rows)
{
    ClearGameModeData();
    for (const LeagueOpenTime& row : rows)
        AddGameModeOpenTimeData(row);
}

void YxDataManager::AddGameModeOpenTimeData(const LeagueOpenTime& row)
{
    // Tested before the insertion, so that a closed row doesn't take the place of a later open one
    // for the same mode.
    if (!row.is_open)
        return;
    const YxGameModeOpenTimeData hours(row);
    // try_emplace leaves an existing entry alone, and later open rows of the mode are dropped
    // without a warning.
    m_GameModeOpenTimes.try_emplace(hours.GameMode(), hours);
}

const YxGameModeOpenTimeData* YxDataManager::GetGameModeOpenTimeData(eGameMode mode) const
{
    return ValueAt(m_GameModeOpenTimes, mode);
}

bool YxDataManager::IsOpenNow(eGameMode mode) const
{
    const YxGameModeOpenTimeData* const hours = GetGameModeOpenTimeData(mode);
    return !hours || hours->IsOpenNow();
}

// --- levels ---

void YxDataManager::SetLevelData(Rows<S_LEVEL> rows)
{
    ClearLevelData();
    // Rows without a level type are skipped as well, since the type is half of the key.
    for (const S_LEVEL& row : rows)
        if (row.is_use == 1 && LevelType(row.attribute) != LevelType::None)
            AddLevelData(LevelType(row.attribute), YxLevelData(row));
}

void YxDataManager::AddLevelData(LevelType type, const YxLevelData& data)
{
    // Here the last row with the same type and level wins, unlike for leagues and tracks.
    m_LevelTable.insert_or_assign({type, data.Level()}, data);
}

const YxLevelData* YxDataManager::GetLevelData(LevelType type, int32_t level) const
{
    return ValueAt(m_LevelTable, {type, level});
}

int32_t YxDataManager::GetRequiredExpAt(LevelType type, int32_t level) const
{
    const YxLevelData* const data = GetLevelData(type, level);
    // The -1 lets callers tell an unknown level from one that needs 0 experience, so check for it
    // before calculating with the result.
    return data ? data->Exp() : -1;
}

int32_t YxDataManager::GetRequiredAccountExpAt(int32_t level) const
{
    return GetRequiredExpAt(LevelType::Account, level);
}

int32_t YxDataManager::GetRequiredVehicleExpAt(int32_t level) const
{
    return GetRequiredExpAt(LevelType::Vehicle, level);
}

int32_t YxDataManager::GetRequiredCharacterExpAt(int32_t level) const
{
    return GetRequiredExpAt(LevelType::Character, level);
}

// --- tracks: a linear search is enough for a few dozen rows ---

void YxDataManager::SetTrackData(Rows<S_MAP> rows)
{
    ClearTrackData();
    for (const S_MAP& row : rows)
        if (row.is_use == 1)
            AddTrackData(YxTrackData(row));
}

void YxDataManager::AddTrackData(const YxTrackData& track)
{
    // Compares the row's index, not the name or scene, because one track may well have several
    // rows.
    if (GetTrackData(track.Index()))
        return WarnAboutDuplicate("track", track.Index());
    m_TrackData.push_back(track);
}

const YxTrackData* YxDataManager::GetTrackData(int32_t index) const
{
    return FindRow(m_TrackData, &YxTrackData::Index, index);
}

const YxTrackData* YxDataManager::GetTrackData(std::string_view sceneName) const
{
    const YxTrackData* best = nullptr;
    // With `>=`, the later row wins a tie: for rows of class 1, 3 and 3, the result is the third.
    // `!best` accepts the first match whatever its class.
    for (const YxTrackData& track : m_TrackData)
        if (track.SceneName() == sceneName && (!best || track.LeagueClass() >= best->LeagueClass()))
            best = &track;
    return best;
}

std::vector<YxTrackData> YxDataManager::GetTrackListByLeague(eGameMode mode,
                                                             LeagueClass leagueClass) const
{
    // The tracks are copied, so the list stays valid when the table is cleared or refilled.
    std::vector<YxTrackData> tracks;
    for (const YxTrackData& track : m_TrackData)
        if (track.GameMode() == mode && track.LeagueClass() == leagueClass)
            tracks.push_back(track);
    return tracks;
}

std::vector<YxTrackData> YxDataManager::GetAllTrackList(eGameMode mode) const
{
    // Looks at the rows of all modes, not just the requested one. With no rows it stays None, and
    // the result is empty.
    LeagueClass highest = LeagueClass::None;
    for (const YxTrackData& track : m_TrackData)
        highest = std::max(highest, track.LeagueClass());
    return GetTrackListByLeague(mode, highest);
}

std::vector<YxTrackData> YxDataManager::GetTimeAttackTrackList() const
{
    // Counts only time attack rows whose class is None; those with a league class are left out.
    return GetTrackListByLeague(eGameMode::TIMEATTACK, LeagueClass::None);
}

LeagueClass YxDataManager::GetUnlockedLeague(eGameMode mode, std::string_view trackName) const
{
    // Returns the class of the first matching row in the order of arrival, which needn't be the
    // lowest. None can mean that there is no such track or that its row has no class.
    for (const YxTrackData& track : m_TrackData)
        if (track.GameMode() == mode && track.Name() == trackName)
            return track.LeagueClass();
    return LeagueClass::None;
}

// --- rankings ---

void YxDataManager::SetLeagueRankingData(eGameMode mode, Rows<NetUserRankingInfo> rows)
{
    // Creates the mode's list if needed and leaves other modes alone. After an empty answer the
    // list exists but is empty, so GetRankingList returns null only for a mode that was never set
    // or has been cleared.
    std::vector<YxLeagueRankData>& ranking = m_LeagueRankings[mode];
    ranking.clear();
    for (const NetUserRankingInfo& row : rows)
        ranking.emplace_back(row.uuid, row.rank, row.rating, row.nick_name, row.cch_index);
    // One time serves all modes, so a ranking for one mode also puts off the refresh of the
    // others.
    m_RankingUpdateTime = YxServerTime::Get().GetEndTime(std::chrono::minutes(1));
}

void YxDataManager::AddDummyRanking()
{
    std::vector<YxLeagueRankData>& ranking = m_LeagueRankings[eGameMode::SPEED];
    ranking.clear();
    // Gives user_1 rank 1 with a rating of 1999, down to user_100 with 1900. The update time isn't
    // touched, so these rows don't put off a real refresh.
    for (int32_t rank = 1; rank <= 100; ++rank)
        ranking.emplace_back(rank, rank, 2000 - rank, engine::Format("user_{0}", rank), 4);
}

const std::vector<YxLeagueRankData>* YxDataManager::GetRankingList(eGameMode mode) const
{
    return ValueAt(m_LeagueRankings, mode);
}

bool YxDataManager::RefreshLeagueRanking() const
{
    // The time starts at EarliestDate, so the first ranking is due at once.
    return m_RankingUpdateTime <= YxServerTime::Get().Current();
}

void YxDataManager::SetTimeAttackRankData(int32_t mapIndex, Rows<RankList> rows)
{
    // Drops the lists of all tracks, not just this one, so that one track's ranking is held at a
    // time.
    ClearTimeAttackRankData();
    std::vector<YxTimeAttackRankData>& ranking = m_TimeAttackRankDataByTrack[mapIndex];
    // The rank is the row's position, so the rows must come with the best run first. The size is
    // read before the new entry is added: the first row gets 0 + 1 = 1, the second 1 + 1 = 2.
    for (const RankList& row : rows)
        ranking.emplace_back(mapIndex, int32_t(ranking.size()) + 1, row);
}

const YxTimeAttackRankData* YxDataManager::GetTimeAttackRankDataByMapIndex(int32_t mapIndex,
                                                                           int32_t rank) const
{
    const auto* const ranking = ValueAt(m_TimeAttackRankDataByTrack, mapIndex);
    // Null means either that this track's ranking isn't loaded or that it has no such rank.
    return ranking ? FindRow(*ranking, &YxTimeAttackRankData::Ranking, rank) : nullptr;
}

std::vector<YxTimeAttackRankData>
YxDataManager::GetTimeAttackRankListByMapIndex(int32_t mapIndex) const
{
    const auto* const ranking = ValueAt(m_TimeAttackRankDataByTrack, mapIndex);
    return ranking ? *ranking : std::vector<YxTimeAttackRankData>();
}

void YxDataManager::SetTimeAttackRenewalRankData(Rows<YxTimeAttackRankData> records)
{
    for (const YxTimeAttackRankData& record : records)
        AddTimeAttackRenewalRankData(record.uuid(), record);
}

void YxDataManager::AddTimeAttackRenewalRankData(int32_t uuid, const YxTimeAttackRankData& record)
{
    // `second` is false if the player already has a record, which then stays as it is. As the
    // setter doesn't clear the table, this also applies to records from earlier calls.
    if (!m_dicRenewalRankInfo.try_emplace(uuid, record).second)
        WarnAboutDuplicate("the record of player", uuid);
}

const YxTimeAttackRankData* YxDataManager::GetTimeAttackRenewalRankData(int32_t uuid) const
{
    return ValueAt(m_dicRenewalRankInfo, uuid);
}

void YxDataManager::SetAllUserInfoData(Rows<UserSimpleInfo> users)
{
    for (const UserSimpleInfo& user : users)
        AddAllUserInfoData(user.uuid, user);
}

void YxDataManager::AddAllUserInfoData(int32_t uuid, const UserSimpleInfo& user)
{
    // Checked before storing, so that the player's first row is kept, even across several calls.
    if (m_AllUserInfoData.Has(uuid))
        return WarnAboutDuplicate("player", uuid);
    m_AllUserInfoData.Set(uuid, user);
}

const UserSimpleInfo* YxDataManager::GetUserInfoData(int32_t uuid) const
{
    return m_AllUserInfoData.Find(uuid);
}

std::vector<UserSimpleInfo> YxDataManager::GetAllUserInfoDataList() const
{
    // Copies the users, so the list doesn't change with the table.
    std::vector<UserSimpleInfo> users;
    for (const auto& [uuid, user] : m_AllUserInfoData)
        users.push_back(user);
    return users;
}
}    // namespace game
