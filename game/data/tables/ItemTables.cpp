#include "game/data/tables/ItemTables.h"

namespace game
{
TABLE_COLUMNS(tagItemsInfo, m_nId, m_nTargetItemId, m_nQuantity)
TABLE_COLUMNS(tagSetItemInfo, SetID, SetType, BodyID, SpoilerID, WheelID, displayPartsID, affectID)

bool HbCSVSetItemInfo::IsAllInOneParts(int32_t set) const
{
    const tagSetItemInfo* const parts = GetValue(set);
    return parts && parts->SetType == 1;
}
}    // namespace game
