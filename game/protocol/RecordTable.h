// Reads a tab-separated table of the content folder into records. The first line names the members;
// those not listed keep their defaults.
#pragma once

#include "engine/reflect/ClassInfo.h"

#include <functional>

namespace game
{
void ReadRecordRows(const std::string& name, const engine::ClassInfo& record,
                    const std::function<void*()>& addRow);

// Throws at the first mistake, with a message that names the table and row.
template <class Row> std::vector<Row> ReadRecordTable(const std::string& name)
{
    std::vector<Row> rows;
    ReadRecordRows(name, Row::StaticClass(), [&] { return &rows.emplace_back(); });
    return rows;
}
}    // namespace game
