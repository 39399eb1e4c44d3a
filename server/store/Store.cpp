/*
 * Opens the server's data and gives its clock as seconds and as text. Schema holds rules that
 * other code can rely on: a statement that would make gold negative, use a coupon twice for one
 * account or put two chests in one slot of a league fails, and Database throws. Account ids stop
 * at 2147483647, the largest value of Uuid. At each start, after the tables and the database are
 * ready, the chest timers are limited to what the tables allow.
 */
#include "server/store/Store.h"

#include "game/protocol/ciphers/Bytes.h"

#include <ctime>

namespace server
{
namespace
{
// Existing files keep the schema that they were created with. So a change to Schema needs a new
// number here and, in Database's constructor, the steps that update older files.
constexpr int SchemaVersion = 1;

// Dates are in seconds since 1970. Row ids are never reused, so a repeated request can't affect
// newer items.
constexpr Sql Schema = R"(
CREATE TABLE accounts (
    uuid            INTEGER PRIMARY KEY AUTOINCREMENT CHECK (uuid <= 2147483647),
    user_id_digest  TEXT NOT NULL UNIQUE,
    nick_name       TEXT NOT NULL DEFAULT '',
    gold            INTEGER NOT NULL DEFAULT 0 CHECK (gold >= 0),
    star            INTEGER NOT NULL DEFAULT 0,
    tutorial        INTEGER NOT NULL DEFAULT 0,
    used_set        INTEGER NOT NULL DEFAULT 0,
    used_driver     INTEGER NOT NULL DEFAULT 0,
    registered      INTEGER NOT NULL);

CREATE TABLE sessions (
    id      INTEGER PRIMARY KEY AUTOINCREMENT,
    digest  TEXT NOT NULL UNIQUE,
    uuid    INTEGER NOT NULL REFERENCES accounts);
CREATE INDEX sessions_of_account ON sessions (uuid);

CREATE TABLE items (
    id          INTEGER PRIMARY KEY AUTOINCREMENT,
    uuid        INTEGER NOT NULL REFERENCES accounts,
    kind        INTEGER NOT NULL,    -- eRESOURCE_INDEX
    data_index  INTEGER NOT NULL,    -- its row in the shared table of that kind
    registered  INTEGER NOT NULL);
CREATE INDEX items_of_account ON items (uuid, kind);

CREATE TABLE equipment_sets (
    id          INTEGER PRIMARY KEY AUTOINCREMENT,
    uuid        INTEGER NOT NULL REFERENCES accounts,
    registered  INTEGER NOT NULL);
CREATE INDEX sets_of_account ON equipment_sets (uuid);

CREATE TABLE fittings (
    equipment_set  INTEGER NOT NULL REFERENCES equipment_sets,
    slot           INTEGER NOT NULL,    -- eRESOURCE_INDEX
    item           INTEGER NOT NULL REFERENCES items ON DELETE CASCADE,
    PRIMARY KEY (equipment_set, slot));
CREATE INDEX fittings_of_item ON fittings (item);

CREATE TABLE shelved_chests (
    item     INTEGER PRIMARY KEY REFERENCES items ON DELETE CASCADE,
    uuid     INTEGER NOT NULL REFERENCES accounts,
    league   INTEGER NOT NULL,
    slot     INTEGER NOT NULL,
    unlocks  INTEGER NOT NULL,
    UNIQUE (uuid, league, slot));

CREATE TABLE used_coupons (
    uuid    INTEGER NOT NULL REFERENCES accounts,
    coupon  INTEGER NOT NULL,
    chest   INTEGER NOT NULL,    -- an item, until it is opened
    PRIMARY KEY (uuid, coupon));

CREATE TABLE ratings (
    uuid     INTEGER NOT NULL REFERENCES accounts,
    league   INTEGER NOT NULL,
    rating   INTEGER NOT NULL,
    updated  INTEGER NOT NULL,
    PRIMARY KEY (uuid, league));
CREATE INDEX ranking ON ratings (league, rating DESC, uuid);

-- A row for each person of a league race.
CREATE TABLE starts (
    id             INTEGER PRIMARY KEY AUTOINCREMENT,
    race           INTEGER NOT NULL,
    uuid           INTEGER NOT NULL REFERENCES accounts,
    league         INTEGER NOT NULL,
    rating_before  INTEGER NOT NULL,
    has_won        INTEGER NOT NULL,
    has_retired    INTEGER NOT NULL,
    is_paid        INTEGER NOT NULL,
    elo_results    TEXT NOT NULL DEFAULT '',    -- as sent to the game; empty until rated
    UNIQUE (race, uuid));
CREATE INDEX starts_of_account ON starts (uuid, league);

CREATE TABLE best_runs (
    map_index     INTEGER NOT NULL,
    uuid          INTEGER NOT NULL REFERENCES accounts,
    milliseconds  INTEGER NOT NULL,
    laps          TEXT NOT NULL,    -- milliseconds, with ":" between
    finished      INTEGER NOT NULL,
    PRIMARY KEY (map_index, uuid));
)";

// Eight random bytes make 16 hexadecimal digits, which just fill 64 bits: "00000000000000ff" gives
// 255, and sixteen times "f" gives the largest seed without overflow.
uint64_t RandomSeed()
{
    return std::stoull(game::ToHex(game::RandomBytes(8)), nullptr, 16);
}
}    // namespace

// Members are built in the order of their declaration in the class. So the tables are loaded and
// checked first, and if they are refused, no database is opened or created. The clock's zero is
// also set before the body runs, which LimitChestTimers needs for the current time.
Store::Store(const std::filesystem::path& folder)
    : tables(Tables::Load()),
      database(folder / FileName, Schema, SchemaVersion),
      random(RandomSeed())
{
    LimitChestTimers();
}

// Chests won while the machine's clock was ahead would unlock too late, so no chest waits longer
// than its own timer.
void Store::LimitChestTimers()
{
    // With the time at 1000 and a timer of 300, an unlock time of 5000 becomes 1300, while 1200
    // stays. In the subquery, "item" is the column of shelved_chests, because items has no column
    // of that name; adding one there would change what this compares.
    for (const S_CHEST& chest : tables.chests)
        database.Run("UPDATE shelved_chests SET unlocks = ?1 WHERE unlocks > ?1 AND ?2 = "
                     "(SELECT data_index FROM items WHERE id = item)",
                     NowInSeconds() + chest.timer, chest.index);
}

int64_t Store::NowInSeconds() const
{
    // Rounds down to a whole second, so 10.9 s counts as 10, and a stored time is not ahead of the
    // clock.
    return std::chrono::floor<std::chrono::seconds>(Now()).time_since_epoch().count();
}

std::string ToDateText(int64_t seconds)
{
    const std::time_t time = seconds;
    std::tm date{};
    // Fills the local date instead of a buffer shared by the whole process, and converts to UTC,
    // whatever the machine's time zone is.
    gmtime_r(&time, &date);
    char text[32];
    // strftime returns the length without the final zero, 19 for a year of four digits, and that
    // becomes the length of the string. If the text didn't fit, it would return 0 and the result
    // would be empty.
    return {text, std::strftime(text, sizeof text, "%Y-%m-%d %H:%M:%S", &date)};
}
}    // namespace server
