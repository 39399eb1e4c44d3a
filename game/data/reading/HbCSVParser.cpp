/*
 * Cuts a private copy of the text into lines and the lines into cells. The cells of all rows lie
 * one after another in m_Cells as views into m_Text, and Row finds a row by multiplication. This
 * works only because each stored row has exactly m_ColumnCount cells.
 */
#include "game/data/reading/HbCSVParser.h"

#include "engine/base/Log.h"

#include <algorithm>

namespace game
{
namespace
{
std::string PositionText(const std::string& table, int row, int columns)
{
    return "파일명 : " + table + "행 : " + std::to_string(row) + " 열 : " + std::to_string(columns);
}
}    // namespace

HbCSVParser::HbCSVParser(std::string name, std::string_view text, char separator)
    : m_Name(std::move(name)), m_Seperator(separator)
{
    m_Text = text.substr(0, text.find('\0'));
    // Handles Windows line ends. It has to happen before the cells are cut, because changing
    // m_Text later would break their views.
    std::erase(m_Text, '\r');

    std::string_view rest = m_Text;
    // An empty text skips the loop and still counts as a table, with no rows.
    for (int number = 1; !rest.empty() && m_IsTable; ++number)
    {
        const size_t end = rest.find('\n');
        const bool endsWithLineBreak = end != std::string_view::npos;
        ReadLine(rest.substr(0, end), number, endsWithLineBreak);
        rest.remove_prefix(endsWithLineBreak ? end + 1 : rest.size());
    }
}

void HbCSVParser::ReadLine(std::string_view line, int number, bool endsWithLineBreak)
{
    const int columns = static_cast<int>(std::ranges::count(line, m_Seperator)) + 1;
    if (columns == 1)
    {
        // A last line without a line break is skipped silently.
        if (endsWithLineBreak)
            engine::Warn("CSV에 1이하의 열이 있지만 이 행 전체를 무시합니다. " +
                         PositionText(m_Name, number, columns));
        return;
    }
    // A header needs a line break. A text of one unterminated line leaves m_ColumnCount at 0 and
    // is rejected below.
    if (m_Lines.empty() && endsWithLineBreak)    // this line is the header
        m_ColumnCount = columns;
    if (columns != m_ColumnCount)
    {
        engine::LogError("CSV에 다른 열이 있습니다. 확인해 주세요. " +
                         PositionText(m_Name, number, columns) + " - " +
                         std::to_string(m_ColumnCount));
        // Also ends the constructor's loop. Rows read before stay stored, so callers must check
        // IsTable.
        m_IsTable = false;
        return;
    }

    m_Lines.push_back(number);
    for (int i = 0; i < columns; ++i)
    {
        const std::string_view cell = line.substr(0, line.find(m_Seperator));
        m_Cells.push_back(cell.empty() ? "0" : cell);
        // The last cell has no separator after it, so the length is limited to what is left.
        line.remove_prefix(std::min(cell.size() + 1, line.size()));
    }
}

std::span<const std::string_view> HbCSVParser::Row(int row) const
{
    // With 3 columns, row 2 starts at cell 6.
    return std::span(m_Cells).subspan(size_t(row) * m_ColumnCount, m_ColumnCount);
}
}    // namespace game
