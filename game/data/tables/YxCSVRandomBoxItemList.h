// The items that boxes give. One is drawn at random, by weight, from the rows for the kart's rank.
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
    int32_t Rank = 0;            // 1 is the leader
    int32_t Rate = 0;            // chance in percent that a kart of this rank gets the item
    float Distance = 0;          // metres behind the leader
    int32_t RateRevision = 0;    // replaces Rate if the kart is further behind than Distance

    static std::span<const TableColumn> Columns();
};

class YxCSVRandomBoxItemList : public YxCSVList<ItemList>
{
public:
    YxCSVRandomBoxItemList() : YxCSVList("cs_RandomBoxList") {}

    // Selects the rows for the race that is starting. Solo and speed races use the same rows.
    void Create(eGameMode mode);

    static constexpr int32_t NoItem = -1;

    // The code of the item that a kart gets. Karts in the leader's team get no help to catch up.
    int32_t GetSkill(int rank, float distanceFromTop, bool isInLeadersTeam) const;
    // `draw` is the random number from 0 to 100 that selects the item.
    int32_t GetSkill(int draw, int rank, float distanceFromTop, bool isInLeadersTeam) const;

private:
    std::vector<ItemList> m_ListCurrentModeItem;
};
}    // namespace game
