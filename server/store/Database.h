// A SQLite file. All errors throw std::runtime_error with a message that names the file.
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
// An SQL statement. It must be a literal, so values can only be passed as parameters.
struct Sql
{
    consteval Sql(const char* literal) : text(literal) {}
    const char* text;
};

class Database
{
public:
    // Opens the file, or creates it with the schema if there is none. A damaged file, or one from
    // another program or version, is refused and left unchanged.
    Database(std::filesystem::path file, Sql schema, int version);
    ~Database();

    // Parameters and columns are integers, enums or text.
    void Run(Sql sql, const auto&... parameters) { Execute(sql, {ToCell(parameters)...}); }

    // Returns the new row's id.
    int64_t Insert(Sql sql, const auto&... parameters)
    {
        Run(sql, parameters...);
        return LastRowId();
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

    // What a transaction does if another program has locked the file. Waiting blocks all races, for
    // up to a quarter of a second.
    enum class IfLocked
    {
        Wait,
        Throw
    };

    // Rolls back on destruction unless committed. Committed changes are on disk.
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

    // Moves committed changes from the write-ahead log into the file, so that copying this one file
    // is enough. Can't finish while others read the file, so call it again later.
    void Checkpoint();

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

    void CheckVersionAndIntegrity(int version);
    void RunScript(const std::string& script);
    std::vector<Cells> Execute(Sql sql, const Cells& parameters);
    int64_t LastRowId() const;
    [[noreturn]] void Fail(const std::string& what) const;

    std::filesystem::path m_File;
    std::unique_ptr<sqlite3, int (*)(sqlite3*)> m_Connection;
    std::unordered_map<const char*, std::unique_ptr<sqlite3_stmt, int (*)(sqlite3_stmt*)>>
        m_Prepared;
    int m_CheckpointedChangeCount = -1;
};
}    // namespace server
