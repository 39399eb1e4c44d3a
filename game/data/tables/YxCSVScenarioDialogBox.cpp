/*
 * Finds a box by its id, then collects the rows that share its group.
 */
#include "game/data/tables/YxCSVScenarioDialogBox.h"

namespace game
{
TABLE_COLUMNS(ScenarioDialogBoxTableData, TID, GroupID, GroupStep, Type, TextKey, Position)

std::vector<const ScenarioDialogBoxTableData*> YxCSVScenarioDialogBox::GetGroup(int32_t tid) const
{
    const ScenarioDialogBoxTableData* const box = GetData(tid);
    if (!box)
        return {};
    // The pointers lead to rows in m_data.
    return RowsOfGroup(m_data, box->GroupID);
}
}    // namespace game
