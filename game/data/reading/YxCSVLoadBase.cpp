/*
 * Checks a table's shape, then lets the derived class turn its lines into records. LoadLocal
 * fetches the text and passes it to RegisterData, whose ReadRows call comes back to ReadRow for
 * each line. Problems are logged and remembered in m_IsDamaged.
 */
#include "game/data/reading/YxCSVLoadBase.h"

#include "engine/base/Log.h"
#include "game/data/reading/TableTexts.h"

namespace game
{
namespace
{
std::string PositionOf(const HbCSVParser& table, int row)
{
    return table.Name() + ", line " + std::to_string(table.LineOf(row));
}
}    // namespace

void YxCSVTable::LoadLocal()
{
    // Only a successful registration counts, so a failed load is tried again on the next call.
    if (m_IsRegistered)
        return;
    if (const std::optional<std::string> text = TableTexts::LoadTable(m_Name))
        RegisterData(m_Name, *text);
    else
        m_IsDamaged = true;
}

bool YxCSVTable::RegisterData(const std::string& name, std::string_view text)
{
    const HbCSVParser table(name, text);
    const int expected = static_cast<int>(Columns().size());
    if (table.IsTable() && table.ColumnCount() == expected)
    {
        // Skipped rows don't fail the registration: a table can be registered and damaged at once.
        ReadRows(table);
        return m_IsRegistered = true;
    }
    if (table.IsTable())
        engine::LogError(name + ": " + std::to_string(table.ColumnCount()) +
                         " columns instead of " + std::to_string(expected));
    engine::LogError(name + " register false");
    m_IsDamaged = true;
    return false;
}

// `record` must point to the row type that Columns() describes, because the column readers cast it
// back without a check. After a failure it is partly filled and must be dropped.
bool YxCSVTable::ReadRow(const HbCSVParser& table, int row, void* record)
{
    const std::span<const std::string_view> cells = table.Row(row);
    const std::span<const TableColumn> columns = Columns();
    for (size_t i = 0; i < columns.size(); ++i)
        if (!columns[i].read(cells[i], record))
        {
            engine::LogError(PositionOf(table, row) + ", column " + std::to_string(i + 1) + " (" +
                             columns[i].title + "): \"" + std::string(cells[i]) +
                             "\" is invalid, the row is skipped");
            m_IsDamaged = true;
            return false;
        }
    return true;
}

void YxCSVTable::LogDuplicateKey(const HbCSVParser& table, int row)
{
    engine::LogError(PositionOf(table, row) + ", column 1 (" + Columns()[0].title + "): \"" +
                     std::string(table.Row(row)[0]) + "\" already exists, the row is skipped");
    m_IsDamaged = true;
}
}    // namespace game
