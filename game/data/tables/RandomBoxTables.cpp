/*
 * Looks up the chance levels for a number of players and the distance for an id, logging unknown
 * keys.
 */
#include "game/data/tables/RandomBoxTables.h"

#include "game/core/logs/YxLog.h"

namespace game
{
TABLE_COLUMNS(ChanceLevel, PlayNumID, PlayArr[0], PlayArr[1], PlayArr[2], PlayArr[3], PlayArr[4],
              PlayArr[5], PlayArr[6], PlayArr[7])
TABLE_COLUMNS(EtcList, EtcID, Distance)

std::vector<int32_t> HbCSVRandomBoxPlayer::GetRandomBoxPlayer(int32_t players) const
{
    std::vector<int32_t> levels;
    // Only positive levels are kept, in order: 3, 0, 5 gives 3, 5, so a gap moves later ranks
    // forward.
    if (const ChanceLevel* const row = m_data.Find(players))
        std::ranges::copy_if(row->PlayArr, std::back_inserter(levels),
                             [](int32_t level) { return level > 0; });
    else
        YxLog::Err("Not Found Contain Key : ", players);
    return levels;
}

int32_t HbCSVRandomBoxEtc::GetRandomBoxDistance(int32_t id) const
{
    if (const EtcList* const row = m_data.Find(id))
        return row->Distance;
    YxLog::Err("Not Found Contain Key : ", id);
    return 0;
}
}    // namespace game
