// The best time of each account on each track.
#pragma once

#include "server/store/Store.h"

namespace server
{
class TimeAttack
{
public:
    static constexpr int RankingLength = 100;

    enum class Outcome
    {
        NewOwnBest,
        Slower,
        Impossible    // not a time attack track, wrong number of laps, or an impossible time
    };

    explicit TimeAttack(Store& store) : m_Store(store), m_Database(store.database) {}

    // Uses its own transaction. Laps are in milliseconds.
    Outcome RecordRun(Uuid uuid, int32_t mapIndex, std::span<const int32_t> laps);

    // If times are equal, the earlier run ranks first.
    DataTIME_ATTACK_RANKING Ranking(int32_t mapIndex) const;

private:
    Store& m_Store;
    Database& m_Database;
};
}    // namespace server
