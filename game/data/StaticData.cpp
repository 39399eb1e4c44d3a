#include "game/data/StaticData.h"

#include "game/data/HbItemDB.h"
#include "game/data/YxCSVDataPool.h"
#include "game/data/YxInGameDB.h"
#include "game/data/YxLocalization.h"

namespace game
{
void ReloadStaticData()
{
    // Tables can't be cleared, so new ones replace them.
    YxCSVDataPool* const tables = &YxCSVDataPool::Init();
    std::destroy_at(tables);
    std::construct_at(tables)->LoadAllData();

    YxLocalization& texts = YxLocalization::Get();
    YxLocalization newTexts(texts.Locale());
    newTexts.Initialize();
    newTexts.OnLanguageChange = std::move(texts.OnLanguageChange);
    texts = std::move(newTexts);

    HbItemDB::Instance().Clear();
    HbItemDB::Instance().Load();
    YxInGameDB::Instance().Clear();    // loaded again on next use
}
}    // namespace game
