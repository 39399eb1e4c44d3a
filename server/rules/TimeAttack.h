// Each account's best run on each track.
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
        Impossible    // no track of the time attack, not its laps, or faster than any kart
    };

    explicit TimeAttack(Store& store) : m_Store(store), m_Database(store.database) {}

    // For the game server; a transaction of its own. Laps are milliseconds.
    Outcome RecordRun(Uuid uuid, int32_t mapIndex, std::span<const int32_t> laps);

    // Of equal times the earlier stands first.
    DataTIME_ATTACK_RANKING Ranking(int32_t mapIndex) const;

private:
    Store& m_Store;
    Database& m_Database;
};
}    // namespace server
