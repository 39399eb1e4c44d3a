#include "game/data/YxInGameDB.h"

#include "engine/content/Content.h"
#include "game/core/logs/YxLog.h"

namespace game
{
YxInGameDB& YxInGameDB::Instance()
{
    static YxInGameDB database;
    return database;
}

YxInGameDB::YxInGameDB()
{
    for (const std::string& path :
         engine::Content::List(engine::TextAsset::Kind(), "assetbundleres_csv_ingamedb"))
    {
        const auto text = engine::Content::Load<engine::TextAsset>(path);
        const auto table = text ? engine::ParseEnum<INGAME_DBTABLE>(text->Name()) : std::nullopt;
        if (table)
            m_InGameDB.try_emplace(*table, NamesOfEnum(KEY_INGAMEDB()), KeyedCells::LastCounts)
                .first->second.Read(path, text->Text());
        else if (text)
            engine::LogError(path + ": no tuning table has this name, it is left out");
    }
}

const CellValue& YxInGameDB::GetInGameDB(INGAME_DBTABLE table, int32_t row, KEY_INGAMEDB key) const
{
    const auto rows = m_InGameDB.find(table);
    const CellValue* const value =
        rows == m_InGameDB.end() ? nullptr : rows->second.Find(row, static_cast<int32_t>(key));
    return value
               ? *value
               : KeyedCells::DefaultFor(NamesOfEnum(key).Members()[static_cast<size_t>(key)].name);
}

const CellValue& YxInGameDB::GetInGameDB(INGAME_DBTABLE table, int32_t row,
                                         std::string_view key) const
{
    if (const auto known = engine::ParseEnum<KEY_INGAMEDB>(key))
        return GetInGameDB(table, row, *known);
    if (m_InGameDB.contains(table))
        YxLog::Err("HbInGameDB : Wrong KEY_INGAMEDB - ", key);
    return KeyedCells::DefaultFor(key);
}
}    // namespace game
