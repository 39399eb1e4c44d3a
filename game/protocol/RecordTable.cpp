/*
 * Maps the titles in the first line to fields, then fills one record per line by column position.
 * Rows are created through `addRow`, so this code needs no knowledge of their type.
 */
#include "game/protocol/RecordTable.h"

#include "engine/base/Format.h"
#include "engine/base/Text.h"
#include "engine/content/Content.h"
#include "engine/storage/Files.h"
#include "game/protocol/StrictFields.h"

namespace game
{
void ReadRecordRows(const std::string& name, const engine::ClassInfo& record,
                    const std::function<void*()>& addRow)
{
    const std::filesystem::path file = engine::Content::Folder() / (name + ".txt");
    std::string text = engine::ReadFile(file).value_or("");
    // Otherwise, Windows line ends would stick to the last title and the last cell.
    std::erase(text, '\r');
    if (text.empty())
        throw std::runtime_error(file.string() + " can't be read");

    const std::vector<std::string_view> lines = engine::Split(text, '\n');
    std::vector<const engine::Field*> columns;
    for (const std::string_view title : engine::Split(lines.front(), '\t'))
        if (!columns.emplace_back(record.FindField(title)))
            throw std::runtime_error(engine::Format("{0}: unknown column {1}", name, title));

    for (size_t line = 1; line < lines.size(); ++line)
    {
        // Also skips the empty piece after a final newline.
        if (lines[line].empty())
            continue;
        // Index 1 is the second line of the file, hence line + 1.
        const auto mistake = [&](const std::string& what)
        { return std::runtime_error(engine::Format("{0}, line {1}: {2}", name, line + 1, what)); };
        const std::vector<std::string_view> cells = engine::Split(lines[line], '\t');
        if (cells.size() != columns.size())
            throw mistake(
                engine::Format("{0} cells, but {1} columns", cells.size(), columns.size()));
        // The pointer is used only until the next call, because a growing vector may move its
        // rows. If a cell is invalid, the row has already been added, partly filled.
        void* const row = addRow();
        for (size_t i = 0; i < cells.size(); ++i)
            if (!SetFieldFromText(*columns[i], row, cells[i]))
                throw mistake(engine::Format("invalid value for {0}", columns[i]->name));
    }
}
}    // namespace game
