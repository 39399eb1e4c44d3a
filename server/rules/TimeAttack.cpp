/*
 * Accepts finished time attack runs and builds a track's ranking from them. RecordRun checks the
 * laps against the map table, then keeps one row per account and track in best_runs, which Ranking
 * reads back. Both ignore stored times below the current MinRaceTime, so after that minimum is
 * raised, an older, faster row neither ranks nor blocks a new run.
 */
#include "server/rules/TimeAttack.h"

namespace server
{
namespace
{
constexpr int32_t TimeAttackMode = 5;
constexpr int32_t MaxLapTime = 60 * 60 * 1000;
}    // namespace

TimeAttack::Outcome TimeAttack::RecordRun(Uuid uuid, int32_t mapIndex,
                                          std::span<const int32_t> laps)
{
    const S_MAP* const map = Find(m_Store.tables.maps, mapIndex);
    if (!map || map->mode != TimeAttackMode || std::ssize(laps) != map->lap_count)
        return Outcome::Impossible;
    int64_t total = 0;
    std::string text;
    for (const int32_t lap : laps)
    {
        if (lap <= 0 || lap > MaxLapTime)
            return Outcome::Impossible;
        total += lap;
        // Laps of 61000 and 59500 become "61000:59500", the form that ParseNumbers splits again in
        // Ranking.
        text += (text.empty() ? "" : ":") + std::to_string(lap);
    }
    const int64_t least = m_Store.tables.MinRaceTime(mapIndex);
    if (total < least)
        return Outcome::Impossible;

    // Takes the write lock before the old time is read, so no other program can change it before
    // the REPLACE. The early return below rolls back.
    Database::Transaction transaction(m_Database);
    const auto best = m_Database.Value<int64_t>(
        "SELECT milliseconds FROM best_runs WHERE map_index = ? AND uuid = ? AND milliseconds >= ?",
        mapIndex, uuid, least);
    // An equal time counts as slower, so the older row and its date stay.
    if (best && *best <= total)
        return Outcome::Slower;
    // REPLACE deletes the account's old row for this track and inserts one with a new rowid.
    // Ranking sorts equal times by rowid, so a run that ties with another account's earlier one
    // lands behind it.
    m_Database.Run("REPLACE INTO best_runs (map_index, uuid, milliseconds, laps, finished) VALUES "
                   "(?, ?, ?, ?, ?)",
                   mapIndex, uuid, total, text, m_Store.NowInSeconds());
    transaction.Commit();
    return Outcome::NewOwnBest;
}

DataTIME_ATTACK_RANKING TimeAttack::Ranking(int32_t mapIndex) const
{
    const auto runs = m_Database.Rows<Uuid, int32_t, std::string, int64_t>(
        "SELECT uuid, milliseconds, laps, finished FROM best_runs "
        "WHERE map_index = ? AND milliseconds >= ? ORDER BY milliseconds, rowid LIMIT ?",
        mapIndex, m_Store.tables.MinRaceTime(mapIndex), RankingLength);
    if (runs.empty())
        return {};

    DataTIME_ATTACK_RANKING ranking{.is_success = true};
    for (const auto& [uuid, milliseconds, lapText, finished] : runs)
        ranking.rank_list.push_back({uuid, milliseconds});

    const auto& [uuid, milliseconds, lapText, finished] = runs.front();
    const std::vector<int32_t> laps = ParseNumbers(lapText).value();
    // Only the first-ranked run gets its laps and dates. Its start is derived in whole seconds: a
    // run of 61500 ms that finished at second 1000 started at 939.
    ranking.track_one_times =
        TrackOneTimes{.uuid = uuid,
                      .map_index = mapIndex,
                      .track_on_times = {laps.begin(), laps.end()},
                      .play_lap_time = milliseconds,
                      .start_game_time = ToDateText(finished - milliseconds / 1000),
                      .end_game_time = ToDateText(finished)};
    return ranking;
}
}    // namespace server
