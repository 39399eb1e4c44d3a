// One SQLite file. Whatever fails throws std::runtime_error with a line that names the file.
#pragma once

#include <filesystem>
#include <optional>
#include <tuple>
#include <unordered_map>
#include <variant>
#include <vector>

struct sqlite3;
struct sqlite3_stmt;

namespace server
{
// A statement has to stand in the source: values get into it as parameters, and in no other way.
struct Sql
{
    consteval Sql(const char* literal) : text(literal) {}
    const char* text;
};

class Database
{
public:
    // A new file gets the schema. One that is damaged, foreign or of another version is refused and
    // left as it is.
    Database(std::filesystem::path file, Sql schema, int version);
    ~Database();

    // Parameters and columns are whole numbers, enumerations or texts.
    void Run(Sql sql, const auto&... parameters) { Execute(sql, {ToCell(parameters)...}); }

    // The new row's number.
    int64_t Insert(Sql sql, const auto&... parameters)
    {
        Run(sql, parameters...);
        return LastRow();
    }

    template <class... Columns>
    std::vector<std::tuple<Columns...>> Rows(Sql sql, const auto&... parameters)
    {
        std::vector<std::tuple<Columns...>> rows;
        for (const Cells& cells : Execute(sql, {ToCell(parameters)...}))
            rows.push_back(FromCells<Columns...>(cells, std::index_sequence_for<Columns...>()));
        return rows;
    }

    template <class... Columns>
    std::optional<std::tuple<Columns...>> Row(Sql sql, const auto&... parameters)
    {
        auto rows = Rows<Columns...>(sql, parameters...);
        return rows.empty() ? std::nullopt : std::optional(std::move(rows.front()));
    }

    template <class Column> std::optional<Column> Value(Sql sql, const auto&... parameters)
    {
        const auto row = Row<Column>(sql, parameters...);
        return row ? std::optional(std::get<0>(*row)) : std::nullopt;
    }

    // What a transaction does while another program has locked the file. Waiting blocks all races,
    // for a quarter of a second at most.
    enum class IfLocked
    {
        Wait,
        Throw
    };

    // What happens while it lives is undone, unless it is committed. After that it is on the disk.
    class Transaction
    {
    public:
        explicit Transaction(Database& database, IfLocked ifLocked = IfLocked::Wait);
        ~Transaction();
        Transaction(const Transaction&) = delete;
        Transaction& operator=(const Transaction&) = delete;

        void Commit();

    private:
        Database& m_Database;
    };

    // What has been committed lies beside the file at first. Now it gets into the file itself,
    // which is whole then: it can be copied, and nothing beside it matters. While others read the
    // file this does nothing: call it again.
    void Settle();

private:
    using Cell = std::variant<int64_t, std::string>;    // NULL reads as 0
    using Cells = std::vector<Cell>;

    template <class T> static Cell ToCell(const T& value)
    {
        if constexpr (std::is_integral_v<T> || std::is_enum_v<T>)
            return static_cast<int64_t>(value);
        else
            return std::string(value);
    }
    template <class T> static T FromCell(const Cell& cell)
    {
        if constexpr (std::is_same_v<T, std::string>)
            return std::get<std::string>(cell);
        else
            return static_cast<T>(std::get<int64_t>(cell));
    }
    template <class... Columns, size_t... Places>
    static std::tuple<Columns...> FromCells(const Cells& cells, std::index_sequence<Places...>)
    {
        return {FromCell<Columns>(cells.at(Places))...};
    }

    void Inspect(int version);
    void RunScript(const std::string& script);
    std::vector<Cells> Execute(Sql sql, const Cells& parameters);
    int64_t LastRow() const;
    [[noreturn]] void Fail(const std::string& what) const;

    std::filesystem::path m_File;
    std::unique_ptr<sqlite3, int (*)(sqlite3*)> m_Connection;
    std::unordered_map<const char*, std::unique_ptr<sqlite3_stmt, int (*)(sqlite3_stmt*)>>
        m_Prepared;
    int m_SettledChanges = -1;
};
}    // namespace server
