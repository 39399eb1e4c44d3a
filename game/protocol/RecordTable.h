// A tab-separated table of the content folder whose rows are records. The first line names their
// members; one that it leaves out keeps its default.
#pragma once

#include "engine/reflect/ClassInfo.h"

#include <functional>

namespace game
{
void ReadRecordRows(const std::string& name, const engine::ClassInfo& record,
                    const std::function<void*()>& addRow);

// Throws, with a line that names table and row, at the first mistake.
template <class Row> std::vector<Row> ReadRecordTable(const std::string& name)
{
    std::vector<Row> rows;
    ReadRecordRows(name, Row::StaticClass(), [&] { return &rows.emplace_back(); });
    return rows;
}
}    // namespace game
