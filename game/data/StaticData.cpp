#include "game/data/StaticData.h"

#include "game/data/HbItemDB.h"
#include "game/data/YxCSVDataPool.h"
#include "game/data/YxInGameDB.h"
#include "game/data/YxLocalization.h"

namespace game
{
void ReadStaticDataAnew()
{
    // Tables can't be emptied: new ones take their place.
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
    YxInGameDB::Instance().Clear();    // it is read when the first one asks
}
}    // namespace game
