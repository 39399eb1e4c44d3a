// A table of the game: a text of the content folder whose rows become records. It is read once and
// never changes. A row that can't be read is left out, a table that is missing or rejected is
// empty; both are told with file, row and column.
#pragma once

#include "game/data/reading/HbCSVParser.h"
#include "game/data/reading/TableColumns.h"
#include "game/data/reading/TableRows.h"

namespace game
{
class YxCSVTable
{
public:
    explicit YxCSVTable(const char* name) : m_Name(name) {}
    virtual ~YxCSVTable() = default;
    YxCSVTable(const YxCSVTable&) = delete;
    YxCSVTable& operator=(const YxCSVTable&) = delete;

    const char* Name() const { return m_Name; }

    // Reads the text of the table's name, unless that is done.
    void LoadLocal();
    // Reads the rows of a text; false, and nothing read, if it is no table or has other columns.
    bool RegisterData(const std::string& name, std::string_view text);

    bool IsRegistered() const { return m_IsRegistered; }
    // Something of it is missing: the asset, a row, or all rows.
    bool IsDamaged() const { return m_IsDamaged; }

    virtual std::span<const TableColumn> Columns() const = 0;

protected:
    virtual void ReadRows(const HbCSVParser& table) = 0;

    // False, after a line that names the place, for a cell that doesn't fit.
    bool ReadRow(const HbCSVParser& table, int row, void* record);
    void RefuseRepeatedKey(const HbCSVParser& table, int row);

private:
    const char* m_Name;
    bool m_IsRegistered = false;
    bool m_IsDamaged = false;
};

// Rows found by the field that is their key.
template <class Row, auto Key> class YxCSVLoadBase : public YxCSVTable
{
public:
    using YxCSVTable::YxCSVTable;
    using Rows = TableRows<Row, Key>;

    const Rows& data() const { return m_data; }
    std::span<const TableColumn> Columns() const override { return Row::Columns(); }

protected:
    // Puts the row where it belongs; false if its key is there already.
    virtual bool Store(Row row) { return m_data.Add(std::move(row)); }

    void ReadRows(const HbCSVParser& table) override
    {
        m_data = {};
        for (int i = 1; i < table.RowCount(); ++i)
            if (Row row; ReadRow(table, i, &row) && !Store(std::move(row)))
                RefuseRepeatedKey(table, i);
    }

    Rows m_data;
};

// Rows without a key, in the order of the file.
template <class Row> class YxCSVList : public YxCSVTable
{
public:
    using YxCSVTable::YxCSVTable;

    const std::vector<Row>& data() const { return m_data; }
    std::span<const TableColumn> Columns() const override { return Row::Columns(); }

protected:
    void ReadRows(const HbCSVParser& table) override
    {
        m_data.clear();
        for (int i = 1; i < table.RowCount(); ++i)
            if (Row row; ReadRow(table, i, &row))
                m_data.push_back(std::move(row));
    }

    std::vector<Row> m_data;
};
}    // namespace game
