// What an item box gives: a weighted roll over the rows of the kart's rank.
#pragma once

#include "game/data/reading/YxCSVLoadBase.h"
#include "game/data/tables/TagSkill.h"

namespace game
{
enum class eGameMode : int32_t;

struct ItemList
{
    eGAME_MODE GameMode = eGAME_MODE::ALL;
    int32_t SkillID = 0;
    int32_t Rank = 0;            // 1 leads
    int32_t Rate = 0;            // the weight, in percent of all of the rank
    float Distance = 0;          // metres behind the leader
    int32_t RateRevision = 0;    // the weight beyond that distance

    static std::span<const TableColumn> Columns();
};

class YxCSVRandomBoxItemList : public YxCSVList<ItemList>
{
public:
    YxCSVRandomBoxItemList() : YxCSVList("cs_RandomBoxList") {}

    // Keeps the rows for the race that begins. Races alone and races for speed share theirs.
    void Create(eGameMode mode);

    static constexpr int32_t NoItem = -1;

    // The code of the item that a kart gets. A kart of the leader's team isn't helped to catch up.
    int32_t GetSkill(int rank, float distanceFromTop, bool isInTeamOfTop) const;
    // The same for a draw of 0 to 100.
    int32_t GetSkill(int draw, int rank, float distanceFromTop, bool isInTeamOfTop) const;

private:
    std::vector<ItemList> m_ListCurrentModeItem;
};
}    // namespace game
