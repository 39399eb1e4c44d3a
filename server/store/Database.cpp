/*
 * Runs SQL on one SQLite connection and turns failures into exceptions. The constructor checks the
 * file before it changes anything, then creates the schema if the file is new. Run, Insert, Rows,
 * Row and Value all end in Execute, which keeps a prepared statement for each literal; scripts of
 * several statements go through RunScript instead. Transaction wraps such calls between BEGIN and
 * COMMIT. The connection and the prepared statements are shared without a lock here, so calls must
 * not overlap.
 */
#include "server/store/Database.h"

#include "engine/base/Format.h"

#include <sqlite3.h>
#include <stdexcept>

namespace server
{
namespace
{
constexpr int ApplicationId = 0x4B415254;    // "KART", in each file's header
constexpr int StartLockTimeout = 5000;       // ms; another server or program may be writing
constexpr int LockTimeout = 250;             // ms; waiting blocks all races

// While this exists, accessing a locked file fails immediately.
class NoWait
{
public:
    explicit NoWait(sqlite3* connection) : m_Connection(connection)
    {
        sqlite3_busy_timeout(connection, 0);
    }
    // Sets LockTimeout, not the value from before, so this class must not be used while the
    // constructor of Database still relies on StartLockTimeout.
    ~NoWait() { sqlite3_busy_timeout(m_Connection, LockTimeout); }
    NoWait(const NoWait&) = delete;

private:
    sqlite3* m_Connection;
};
}    // namespace

Database::Database(std::filesystem::path file, Sql schema, int version)
    : m_File(std::move(file)), m_Connection(nullptr, sqlite3_close)
{
    sqlite3* connection = nullptr;
    const int opening = sqlite3_open(m_File.c_str(), &connection);
    // SQLite usually hands out a connection even if opening failed, and it must be closed too. So
    // it gets its owner before the outcome is checked.
    m_Connection.reset(connection);
    if (opening != SQLITE_OK)
        Fail(sqlite3_errstr(opening));
    // SQLite falls back to reading only if it may not write the file. Without this check, that
    // would surface at the first write.
    if (sqlite3_db_readonly(connection, "main"))
        Fail("it can't be written");
    sqlite3_busy_timeout(connection, StartLockTimeout);

    // If the check below refuses the file, it must stay unchanged, so closing it mustn't write a
    // checkpoint.
    sqlite3_db_config(connection, SQLITE_DBCONFIG_NO_CKPT_ON_CLOSE, 1, nullptr);
    try
    {
        CheckVersionAndIntegrity(version);
    }
    catch (const std::runtime_error& error)
    {
        throw std::runtime_error(error.what() + std::string("; the file hasn't been changed"));
    }
    sqlite3_db_config(connection, SQLITE_DBCONFIG_NO_CKPT_ON_CLOSE, 0, nullptr);

    // Must run before the transaction begins: inside one, SQLite can't switch to WAL and ignores
    // foreign_keys. Foreign keys are a setting of the connection, not of the file, and the
    // schema's ON DELETE CASCADE depends on them.
    RunScript("PRAGMA journal_mode = WAL; PRAGMA synchronous = FULL; PRAGMA foreign_keys = ON");
    Transaction creation(*this);
    // Read again under the write lock, since another server may have created the schema after the
    // check above. Tables and version are committed together, so an interrupted start leaves the
    // file new.
    if (Value<int>("PRAGMA user_version") == 0)
    {
        RunScript(schema.text);
        RunScript(engine::Format("PRAGMA application_id = {0}; PRAGMA user_version = {1}",
                                 ApplicationId, version));
    }
    creation.Commit();
    sqlite3_busy_timeout(connection, LockTimeout);
}

Database::~Database() = default;

void Database::Checkpoint()
{
    sqlite3* const connection = m_Connection.get();
    // Counts the rows changed through this connection. The stored count starts at -1, so the first
    // call doesn't return early.
    const int changes = sqlite3_total_changes(connection);
    if (m_CheckpointedChangeCount == changes)
        return;
    const NoWait noWait(connection);
    const int outcome = sqlite3_wal_checkpoint_v2(connection, nullptr, SQLITE_CHECKPOINT_TRUNCATE,
                                                  nullptr, nullptr);
    // The stored count stays old, so the next call tries again. After other errors it is already
    // updated, so they are thrown once and not again until something changes.
    if (outcome == SQLITE_BUSY)
        return;
    m_CheckpointedChangeCount = changes;
    if (outcome != SQLITE_OK)
        Fail(sqlite3_errmsg(connection));
}

void Database::CheckVersionAndIntegrity(int version)
{
    const auto [tables, owner, found] =
        Row<int, int, int>("SELECT (SELECT COUNT(*) FROM sqlite_schema), application_id, "
                           "user_version FROM pragma_application_id, pragma_user_version")
            .value();
    // A new file has neither tables nor a version. One with tables but version 0 goes on to the
    // checks below and is refused.
    if (tables == 0 && found == 0)
        return;
    if (owner != ApplicationId)
        Fail("it belongs to another program");
    if (found != version)
        Fail(engine::Format("its version is {0}, but this server needs {1}", found, version));
    // Comes last because it reads the whole file. The 1 stops it at the first problem.
    if (Value<std::string>("PRAGMA integrity_check(1)") != "ok")
        Fail("it is damaged");
}

void Database::RunScript(const std::string& script)
{
    if (sqlite3_exec(m_Connection.get(), script.c_str(), nullptr, nullptr, nullptr) != SQLITE_OK)
        Fail(sqlite3_errmsg(m_Connection.get()));
}

std::vector<Database::Cells> Database::Execute(Sql sql, const Cells& parameters)
{
    // The key is the literal's address, not its text. That works because literals live as long as
    // the program; equal texts at two addresses would just be prepared twice.
    auto prepared = m_Prepared.find(sql.text);
    if (prepared == m_Prepared.end())
    {
        sqlite3_stmt* made = nullptr;
        if (sqlite3_prepare_v2(m_Connection.get(), sql.text, -1, &made, nullptr) != SQLITE_OK)
            Fail(sqlite3_errmsg(m_Connection.get()));
        prepared = m_Prepared.try_emplace(sql.text, made, sqlite3_finalize).first;
    }
    sqlite3_stmt* const statement = prepared->second.get();
    // Resets the statement on exceptions too. Otherwise an unfinished SELECT would keep its read
    // lock, and the next call couldn't bind new values.
    const std::unique_ptr<sqlite3_stmt, int (*)(sqlite3_stmt*)> resetAtEnd(statement,
                                                                           sqlite3_reset);

    assert(sqlite3_bind_parameter_count(statement) == std::ssize(parameters));
    // SQLite counts parameters from 1. A statement that uses ?1 twice and ?2 once takes two
    // values.
    for (int index = 1; const Cell& parameter : parameters)
        if (const std::string* const text = std::get_if<std::string>(&parameter))
            sqlite3_bind_text(statement, index++, text->data(), int(text->size()),
                              SQLITE_TRANSIENT);
        else
            sqlite3_bind_int64(statement, index++, std::get<int64_t>(parameter));

    // All rows are copied before the return, so callers can run the same statement again while
    // they go through them.
    std::vector<Cells> rows;
    int step = SQLITE_ROW;
    while ((step = sqlite3_step(statement)) == SQLITE_ROW)
    {
        Cells& row = rows.emplace_back();
        for (int i = 0; i < sqlite3_column_count(statement); ++i)
            if (sqlite3_column_type(statement, i) == SQLITE_TEXT)
                row.emplace_back(reinterpret_cast<const char*>(sqlite3_column_text(statement, i)));
            else
                row.emplace_back(int64_t(sqlite3_column_int64(statement, i)));
    }
    if (step != SQLITE_DONE)
        Fail(sqlite3_errmsg(m_Connection.get()));
    return rows;
}

int64_t Database::LastRowId() const
{
    return sqlite3_last_insert_rowid(m_Connection.get());
}

void Database::Fail(const std::string& what) const
{
    throw std::runtime_error(m_File.string() + ": " + what);
}

Database::Transaction::Transaction(Database& database, IfLocked ifLocked) : m_Database(database)
{
    // Lives until the end of this constructor, so only BEGIN fails at once; later statements wait
    // as usual. It also restores the timeout if BEGIN throws.
    std::optional<NoWait> noWait;
    if (ifLocked == IfLocked::Throw)
        noWait.emplace(m_Database.m_Connection.get());
    // IMMEDIATE takes the write lock now, not at the first write. SQLite doesn't nest
    // transactions, so a second one on the same Database throws here.
    m_Database.Run("BEGIN IMMEDIATE");
}

Database::Transaction::~Transaction()
{
    sqlite3* const connection = m_Database.m_Connection.get();
    // Autocommit is on again after COMMIT, or if SQLite has rolled back by itself after an error.
    // ROLLBACK bypasses Run, which could throw out of this destructor.
    if (!sqlite3_get_autocommit(connection))
        sqlite3_exec(connection, "ROLLBACK", nullptr, nullptr, nullptr);
}

void Database::Transaction::Commit()
{
    m_Database.Run("COMMIT");
}
}    // namespace server
