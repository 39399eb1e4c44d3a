/*
 * Owns the game's CSV tables and loads them together, once. Init only hands out the shared pool;
 * rows can be read after LoadAllData, which goes through the list from Tables and then reports
 * damage.
 */
#include "game/data/YxCSVDataPool.h"

#include "engine/base/Log.h"
#include "game/core/logs/YxLog.h"

namespace game
{
YxCSVDataPool& YxCSVDataPool::Init()
{
    static YxCSVDataPool pool;
    return pool;
}

std::array<YxCSVTable*, 23> YxCSVDataPool::Tables()
{
    // A table missing here is neither loaded nor checked. The array's size must grow with the
    // list, as a spare element would be a null pointer.
    return {&IfItems,
            &IfConstFloatInfo,
            &IfSetItemInfo,
            &IfSkill,
            &IfEquipEffectList,
            &IfEquipMent,
            &IfEquipSetting,
            &IfRandomBoxPlayer,
            &IfRandomBoxItemList,
            &IfRandomBoxEtc,
            &IfSkillValues,
            &IfVehicleStatValues,
            &IfCarParts,
            &IfCharacter,
            &IfShadow,
            &IfCarCollider,
            &TutorialTable,
            &IfQualityTable,
            &IfConstValueInfo,
            &IfWheelRadiusInfo,
            &IfInGameDBDriftRes,
            &IfInGameGear,
            &IfInGameDBDriftGaugeMaxSpeed};
}

void YxCSVDataPool::LoadAllData()
{
    if (m_IsFinishLoad)
        return;
    YxLog::Nor("########## Start load CSV table ##########");
    for (YxCSVTable* const table : Tables())
        table->LoadLocal();
    // Set even if tables are damaged, so a second call doesn't read them again.
    m_IsFinishLoad = true;
    YxLog::Nor("########## End load CSV table ##########");

    if (const int damaged = CountDamagedTables())
        engine::LogError("tables damaged: " + std::to_string(damaged) + ", see the lines above");
}

int YxCSVDataPool::CountDamagedTables()
{
    return static_cast<int>(std::ranges::count_if(Tables(), &YxCSVTable::IsDamaged));
}
}    // namespace game
