// Cuts the text of a table into cells. One line is one row, TABs stand between its cells unless
// another separator is named, and the first line is the header. Nothing is quoted: all other
// characters belong to the cells. An empty cell reads as "0". A line without a separator is no row;
// a row that is longer or shorter than the header rejects the whole table.
#pragma once

#include <span>
#include <string>
#include <string_view>
#include <vector>

namespace game
{
class HbCSVParser
{
public:
    // The name of the table stands in messages.
    HbCSVParser(std::string name, std::string_view text, char separator = '\t');

    bool IsTable() const { return m_IsTable; }
    const std::string& Name() const { return m_Name; }
    int RowCount() const { return static_cast<int>(m_Lines.size()); }    // the header included
    int ColumnCount() const { return m_ColumnCount; }

    // Row 0 is the header. Valid as long as the parser lives.
    std::span<const std::string_view> Row(int row) const;
    int LineOf(int row) const { return m_Lines[row]; }    // in the file, from 1

private:
    HbCSVParser(const HbCSVParser&) = delete;    // the cells point into the text
    void ReadLine(std::string_view line, int number, bool isEnded);

    std::string m_Name;
    char m_Seperator;
    std::string m_Text;
    std::vector<std::string_view> m_Cells;
    std::vector<int> m_Lines;    // of each row
    int m_ColumnCount = 0;
    bool m_IsTable = true;
};
}    // namespace game
