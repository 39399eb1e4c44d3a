/*
 * Finds bundles and part sets by id and turns a missing row into 0 or false.
 */
#include "game/data/tables/ItemTables.h"

namespace game
{
TABLE_COLUMNS(tagItemsInfo, m_nId, m_nTargetItemId, m_nQuantity)
TABLE_COLUMNS(tagSetItemInfo, SetID, SetType, BodyID, SpoilerID, WheelID, displayPartsID, affectID)

int32_t HbCSVItemsInfo::GetItemID(int32_t id) const
{
    const tagItemsInfo* const entry = GetValue(id);
    // A quantity or item stored as 0 looks the same here; only GetValue shows that the row is
    // missing.
    return entry ? entry->m_nTargetItemId : 0;
}

int32_t HbCSVItemsInfo::GetItemQuantity(int32_t id) const
{
    const tagItemsInfo* const entry = GetValue(id);
    return entry ? entry->m_nQuantity : 0;
}

bool HbCSVSetItemInfo::IsAllInOneParts(int32_t set) const
{
    const tagSetItemInfo* const parts = GetValue(set);
    return parts && parts->SetType == 1;
}
}    // namespace game
