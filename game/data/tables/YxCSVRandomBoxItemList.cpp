#include "game/data/tables/YxCSVRandomBoxItemList.h"

#include "engine/math/Random.h"

namespace game
{
TABLE_COLUMNS(ItemList, GameMode, SkillID, Rank, Rate, Distance, RateRevision)

namespace
{
// The mode of the table rows that a race uses. Null for races in which item boxes give nothing.
std::optional<eGAME_MODE> RowModeFor(eGameMode mode)
{
    switch (static_cast<int32_t>(mode))
    {
    case 0:    // solo race
    case 2:    // speed race
        return eGAME_MODE::SPEED;
    case 1:    // item race
    case 3:    // team item race
        return eGAME_MODE::ITEM;
    default:
        return std::nullopt;
    }
}
}    // namespace

void YxCSVRandomBoxItemList::Create(eGameMode mode)
{
    m_ListCurrentModeItem.clear();
    if (const std::optional<eGAME_MODE> rowMode = RowModeFor(mode))
        std::ranges::copy_if(m_data, std::back_inserter(m_ListCurrentModeItem),
                             [rowMode](const ItemList& row) { return row.GameMode == *rowMode; });
}

int32_t YxCSVRandomBoxItemList::GetSkill(int rank, float distanceFromTop,
                                         bool isInLeadersTeam) const
{
    return GetSkill(engine::Random::Shared().Range(0, 100), rank, distanceFromTop, isInLeadersTeam);
}

int32_t YxCSVRandomBoxItemList::GetSkill(int draw, int rank, float distanceFromTop,
                                         bool isInLeadersTeam) const
{
    int total = 0;
    for (const ItemList& row : m_ListCurrentModeItem)
    {
        if (row.Rank != rank)
            continue;
        const bool isFarBehind = distanceFromTop > row.Distance && !isInLeadersTeam;
        const int weight = isFarBehind ? row.RateRevision : row.Rate;
        total += weight;
        if (weight != 0 && total >= draw)    // a draw of 0 must not select a row without weight
            return row.SkillID;
    }
    return NoItem;
}
}    // namespace game
