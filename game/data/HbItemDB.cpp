/*
 * Keeps the item tables in one shared KeyedCells, which Load fills and the other methods only
 * read. Lookups don't load anything, so Load has to come first.
 */
#include "game/data/HbItemDB.h"

#include "game/core/GameConstants.h"
#include "game/core/HbThreadProcessor.h"
#include "game/data/reading/TableTexts.h"

namespace game
{
HbItemDB& HbItemDB::Instance()
{
    static HbItemDB database;
    return database;
}

void HbItemDB::Load()
{
    if (m_bInit)
        return;
    using TableTexts::NamedText;
    const std::vector<NamedText> tables =
        TableTexts::LoadAll(GameConstants::Bundle::ItemDbBundleName);
    // Without tables the flag stays false, so the next Load tries again.
    m_bInit = !tables.empty();
    HbThreadProcessor<NamedText>().Process(
        tables, [this](const NamedText& table) { m_ItemDB.Read(table.name, table.text); }, nullptr,
        true);
}

bool HbItemDB::Contains(int32_t id, KEY_ITEMDB key) const
{
    return m_ItemDB.Find(id, static_cast<int32_t>(key)) != nullptr;
}

const CellValue& HbItemDB::GetItemDB(int32_t id, KEY_ITEMDB key) const
{
    const CellValue* const value = m_ItemDB.Find(id, static_cast<int32_t>(key));
    // The reference can point into the database, so don't keep it beyond Clear.
    return value ? *value : KeyedCells::DefaultFor(key);
}

std::vector<int32_t> HbItemDB::GetItemList(int kind, int group, int subgroup) const
{
    // Numbers that a kind doesn't use are ignored: GetItemList(7, 1, 2) returns all products.
    const bool hasGroups = kind != 5 && kind != 7;
    const bool hasSubgroups = hasGroups && kind != 2;
    std::vector<int32_t> items;
    for (const int32_t id : m_ItemDB.Ids())
        if (id / 10'000'000 == kind && (!hasGroups || id / 100'000 % 100 == group) &&
            (!hasSubgroups || id / 1'000 % 100 == subgroup))
            items.push_back(id);
    return items;
}

int HbItemDB::GetProductType(int32_t id) const
{
    const int millions = id / 1'000'000;
    // 71'000'005 gives 71 and so 1. These results are one lower than the matching ProductType
    // values.
    return Contains(id) && (millions == 70 || millions == 71) ? millions - 70 : -1;
}
}    // namespace game
