#include "game/data/HbItemDB.h"

#include "engine/content/Content.h"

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
    for (const std::string& table :
         engine::Content::List(engine::TextAsset::Kind(), "assetbundleres_csv_itemdb"))
        if (const auto text = engine::Content::Load<engine::TextAsset>(table))
        {
            m_bInit = true;
            m_ItemDB.Read(table, text->Text());
        }
}

bool HbItemDB::Contains(int32_t id, KEY_ITEMDB key) const
{
    return m_ItemDB.Find(id, static_cast<int32_t>(key)) != nullptr;
}

const CellValue& HbItemDB::GetItemDB(int32_t id, KEY_ITEMDB key) const
{
    const CellValue* const value = m_ItemDB.Find(id, static_cast<int32_t>(key));
    return value
               ? *value
               : KeyedCells::DefaultFor(NamesOfEnum(key).Members()[static_cast<size_t>(key)].name);
}
}    // namespace game
