/*
 * Fills the tuning tables from the texts of one bundle and answers lookups by table, row and key.
 * Instance triggers the loading, and each text becomes one KeyedCells in m_InGameDB. Both
 * GetInGameDB overloads go through Find and replace a missing table, row or cell by a default, so
 * callers get a usable reference instead of null.
 */
#include "game/data/YxInGameDB.h"

#include "game/core/GameConstants.h"
#include "game/core/HbThreadProcessor.h"
#include "game/core/logs/YxLog.h"
#include "game/data/reading/TableTexts.h"

namespace game
{
YxInGameDB& YxInGameDB::Instance()
{
    static YxInGameDB database;
    // Runs on every call, but m_bInit makes repeats return at once. Clear resets that flag, so the
    // next Instance call loads the tables again.
    database.LoadAllInGameDB();
    return database;
}

void YxInGameDB::LoadAllInGameDB()
{
    if (std::exchange(m_bInit, true))
        return;
    using TableTexts::NamedText;
    const std::vector<NamedText> tables =
        TableTexts::LoadAll(GameConstants::Bundle::IngameDbBundleName);
    HbThreadProcessor<NamedText>().Process(
        tables, [this](const NamedText& table) { LoadInGameDBTable(table.name, table.text); },
        nullptr, true);
}

// If two texts have the same table name, the first one is used.
void YxInGameDB::LoadInGameDBTable(const std::string& name, std::string_view text)
{
    const std::optional<INGAME_DBTABLE> table = engine::ParseEnum<INGAME_DBTABLE>(name);
    if (!table)
        engine::LogError(name + ": unknown tuning table, it is ignored");
    // An empty text isn't stored, so a later text with the same table name can still fill the
    // table.
    if (!table || text.empty() || m_InGameDB.contains(*table))
        return;
    // With KeepLast, the later cell wins if a text sets the same row and key twice.
    KeyedCells rows(NamesOfEnum(KEY_INGAMEDB()), KeyedCells::KeepLast);
    rows.Read(name, text);
    m_InGameDB.emplace(*table, std::move(rows));
}

const CellValue* YxInGameDB::Find(INGAME_DBTABLE table, int32_t row, KEY_INGAMEDB key) const
{
    const auto rows = m_InGameDB.find(table);
    return rows == m_InGameDB.end() ? nullptr : rows->second.Find(row, static_cast<int32_t>(key));
}

const CellValue& YxInGameDB::GetInGameDB(INGAME_DBTABLE table, int32_t row, KEY_INGAMEDB key) const
{
    const CellValue* const value = Find(table, row, key);
    return value ? *value : KeyedCells::DefaultFor(key);
}

const CellValue& YxInGameDB::GetInGameDB(INGAME_DBTABLE table, int32_t row,
                                         std::string_view key) const
{
    const std::optional<KEY_INGAMEDB> known = engine::ParseEnum<KEY_INGAMEDB>(key);
    // An unknown key is reported only if the table is loaded; otherwise the default is returned
    // silently.
    if (!known && m_InGameDB.contains(table))
        YxLog::Err("HbInGameDB : Wrong KEY_INGAMEDB - ", key);
    const CellValue* const value = known ? Find(table, row, *known) : nullptr;
    return value ? *value : KeyedCells::DefaultFor(key);
}
}    // namespace game
