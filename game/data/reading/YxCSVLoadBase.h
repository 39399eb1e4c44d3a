// A game table: a text file from the game's content, whose rows become records. Unreadable rows are
// skipped, and a missing or rejected table stays empty. Both are logged.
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

    // Loads the table from the game's content, unless it is loaded already.
    void LoadLocal();
    // Reads the rows from `text`. Returns false, reading nothing, if it isn't a table or has the
    // wrong number of columns.
    bool RegisterData(const std::string& name, std::string_view text);

    bool IsRegistered() const { return m_IsRegistered; }
    // True if the text was missing or rejected, or any row was skipped.
    bool IsDamaged() const { return m_IsDamaged; }

    virtual std::span<const TableColumn> Columns() const = 0;

protected:
    virtual void ReadRows(const HbCSVParser& table) = 0;

    // Returns false, and logs the position, if a cell is invalid.
    bool ReadRow(const HbCSVParser& table, int row, void* record);
    void LogDuplicateKey(const HbCSVParser& table, int row);

private:
    const char* m_Name;
    bool m_IsRegistered = false;
    bool m_IsDamaged = false;
};

// A table whose rows are looked up by their key field.
template <class Row, auto Key> class YxCSVLoadBase : public YxCSVTable
{
public:
    using YxCSVTable::YxCSVTable;
    using Rows = TableRows<Row, Key>;

    const Rows& data() const { return m_data; }
    std::span<const TableColumn> Columns() const override { return Row::Columns(); }

protected:
    // Stores a row; false if its key exists already.
    virtual bool Store(Row row) { return m_data.Add(std::move(row)); }

    void ReadRows(const HbCSVParser& table) override
    {
        m_data = {};
        for (int i = 1; i < table.RowCount(); ++i)
            if (Row row; ReadRow(table, i, &row) && !Store(std::move(row)))
                LogDuplicateKey(table, i);
    }

    Rows m_data;
};

// Rows without a key, in file order.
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
