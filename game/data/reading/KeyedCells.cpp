/*
 * Reads a tab-separated text into rows of typed cells, found by id and key. Read matches the
 * header's titles with the known keys, converts each cell by the first letter of its column's name
 * and passes it to Store, which applies the duplicate policy. Cells that are absent or invalid are
 * not stored, so Find returns null for them and callers can use DefaultFor instead.
 */
#include "game/data/reading/KeyedCells.h"

#include "engine/base/Format.h"
#include "engine/base/Log.h"
#include "engine/base/Text.h"

#include <algorithm>

namespace game
{
namespace
{
struct Column
{
    std::string_view name;
    std::optional<int64_t> key;    // null for a column that isn't used
};

// `kind` is the first letter of the column's name, such as "i" for integers. Returns null if the
// cell is invalid.
std::optional<CellValue> ReadValue(std::string_view cell, std::string_view kind)
{
    if (kind == "i")
    {
        const auto number = engine::ParseNumber<int32_t>(cell);
        return number ? std::optional<CellValue>(number.value) : std::nullopt;
    }
    if (kind == "f")
    {
        const auto number = engine::ParseNumber<float>(cell);
        return number ? std::optional<CellValue>(number.value) : std::nullopt;
    }
    return CellValue(std::string(cell));
}

// Such cells are left out in columns of every kind, so a "-1" in an f column isn't stored as a
// number either.
bool IsAbsent(std::string_view cell)
{
    return cell.empty() || cell == "-1" || cell == "null";
}
}    // namespace

void KeyedCells::Read(const std::string& name, std::string_view text)
{
    std::vector<Column> columns;
    const std::vector<std::string_view> lines = engine::Split(text, '\n');
    // A title that isn't a known key keeps its place in the list, so that columns and cells still
    // match by index.
    for (const std::string_view title : engine::Split(lines[0], '\t'))
        columns.push_back({engine::Trim(title), m_Keys->Find(engine::Trim(title), false)});

    // The first blank line ends the table; lines after it are not read.
    for (size_t line = 1; line < lines.size() && !engine::Trim(lines[line]).empty(); ++line)
    {
        const std::vector<std::string_view> cells = engine::Split(lines[line], '\t');
        const auto id = engine::ParseNumber<int32_t>(cells[0]);
        // Extra cells are allowed and ignored, but a short line is skipped as a whole. With 5
        // columns and 3 cells, the message names column 4, the first one missing.
        if (!id || cells.size() < columns.size())
        {
            engine::LogError(engine::Format("{0}, line {1}, column {2}: {3}, the line is skipped",
                                            name, line + 1, id ? cells.size() + 1 : 1,
                                            id ? "no cell" : "no id"));
            continue;
        }
        // Rows with a negative id are skipped without a message.
        if (id.value < 0)
            continue;
        // Column 0 is the id, which was read above.
        for (size_t i = 1; i < columns.size(); ++i)
        {
            const std::string_view cell = engine::Trim(cells[i]);
            if (IsAbsent(cell))
                continue;
            std::optional<CellValue> value = ReadValue(cell, columns[i].name.substr(0, 1));
            // Only this cell is lost; the rest of the row is still stored. Cells of unused columns
            // are checked too, but then dropped.
            if (!value)
                engine::LogError(engine::Format("Wrong Data Format - Table : {0} / Line : {1} / ID "
                                                ": {2} / Key : {3} / Data : {4}",
                                                name, line, id.value, columns[i].name, cell));
            else if (columns[i].key &&
                     !Store(id.value, static_cast<int32_t>(*columns[i].key), std::move(*value)))
                engine::Warn(
                    engine::Format("이미 등록된 키값 - 파일명: {0} / 키값: {1} / 인덱스: {2}", name,
                                   columns[i].name, id.value));
        }
    }
}

// Returns false only if the cell exists already and the policy isn't KeepLast; the old value then
// stays.
bool KeyedCells::Store(int32_t id, int32_t key, CellValue value)
{
    std::vector<Cell>& row = m_Rows[id];
    // An empty row was created just now, so each id enters m_Ids once, in the order of first use.
    // A row without any stored cell never gets here and has no id.
    if (row.empty())
        m_Ids.push_back(id);
    const auto known = std::ranges::find(row, key, &Cell::key);
    if (known == row.end())
        row.push_back({key, std::move(value)});
    else if (m_DuplicatePolicy == KeepLast)
        known->value = std::move(value);
    else
        return false;
    return true;
}

const CellValue* KeyedCells::Find(int32_t id, int32_t key) const
{
    const auto row = m_Rows.find(id);
    if (row == m_Rows.end())
        return nullptr;
    const auto cell = std::ranges::find(row->second, key, &Cell::key);
    // Points into the row's vector, so storing another cell in that row can invalidate it.
    return cell == row->second.end() ? nullptr : &cell->value;
}

const CellValue& KeyedCells::DefaultFor(std::string_view key)
{
    // Static, so the returned references stay valid without any KeyedCells object.
    static const CellValue noNumber = -1, noFraction = 0.0f, noText = std::string("noText"), none;
    // Only the first letter counts: "i_UseOption" gives -1, even if the key is unknown. An empty
    // key gives the empty value.
    switch (key.empty() ? '\0' : key[0])
    {
    case 'i':
    case 'I':
        return noNumber;
    case 'f':
    case 'F':
        return noFraction;
    case 's':
    case 'S':
        return noText;
    default:
        return none;
    }
}
}    // namespace game
