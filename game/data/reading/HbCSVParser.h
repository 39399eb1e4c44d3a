// Splits a table's text into cells. Each line is a row with TAB-separated cells, unless another
// separator is given; the first line is the header. There is no quoting. Empty cells read as "0".
// Lines without a separator are skipped. If a row's length differs from the header's, the whole
// table is rejected.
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
    // `name` is used in log messages.
    HbCSVParser(std::string name, std::string_view text, char separator = '\t');

    bool IsTable() const { return m_IsTable; }
    const std::string& Name() const { return m_Name; }
    int RowCount() const { return static_cast<int>(m_Lines.size()); }    // including the header
    int ColumnCount() const { return m_ColumnCount; }

    // Row 0 is the header. Valid while the parser exists.
    std::span<const std::string_view> Row(int row) const;
    int LineOf(int row) const { return m_Lines[row]; }    // line number in the file, starting at 1

private:
    HbCSVParser(const HbCSVParser&) = delete;    // because m_Cells points into m_Text
    void ReadLine(std::string_view line, int number, bool endsWithLineBreak);

    std::string m_Name;
    char m_Seperator;
    std::string m_Text;
    std::vector<std::string_view> m_Cells;
    std::vector<int> m_Lines;    // line number of each row
    int m_ColumnCount = 0;
    bool m_IsTable = true;
};
}    // namespace game
