// Most of the game's tables; others are in HbItemDB and YxInGameDB, for example. The pool is empty
// until LoadAllData has run, and its rows only change when ReloadStaticData replaces it.
//
//     const TagSkill* skill = YxCSVDataPool::Init().IfSkill.GetSkillTag(code);
#pragma once

#include "game/data/tables/CarShapeTables.h"
#include "game/data/tables/DriftTables.h"
#include "game/data/tables/EquipmentTables.h"
#include "game/data/tables/HbCSVSkillValues.h"
#include "game/data/tables/ItemTables.h"
#include "game/data/tables/NamedValueTables.h"
#include "game/data/tables/RandomBoxTables.h"
#include "game/data/tables/YxCSVCarParts.h"
#include "game/data/tables/YxCSVCharacter.h"
#include "game/data/tables/YxCSVQuality.h"
#include "game/data/tables/YxCSVRandomBoxItemList.h"
#include "game/data/tables/YxCSVSkill.h"
#include "game/data/tables/YxCSVTutorilaInfo.h"

#include <array>

namespace game
{
class YxCSVDataPool
{
public:
    // Returns the pool of the game's tables. The first call creates it.
    static YxCSVDataPool& Init();

    // Reads each table once; later calls do nothing. Damaged tables are logged, and counted by
    // CountDamagedTables.
    void LoadAllData();
    bool IsFinishLoad() const { return m_IsFinishLoad; }
    int CountDamagedTables();

    // All tables, in loading order.
    std::array<YxCSVTable*, 23> Tables();

    HbCSVItemsInfo IfItems;
    HbCSVConstFloatInfo IfConstFloatInfo;
    HbCSVSetItemInfo IfSetItemInfo;
    YxCSVSkill IfSkill;
    YxCSVEquipEffectList IfEquipEffectList;
    YxCSVEquipMent IfEquipMent;
    YxCSVEquipSetting IfEquipSetting;
    HbCSVRandomBoxPlayer IfRandomBoxPlayer;
    YxCSVRandomBoxItemList IfRandomBoxItemList;
    HbCSVRandomBoxEtc IfRandomBoxEtc;
    HbCSVSkillValues IfSkillValues;
    HbCSVVehicleStatValues IfVehicleStatValues;
    YxCSVCarParts IfCarParts;
    YxCSVCharacter IfCharacter;
    YxCSVShadowValue IfShadow;
    YxCSVCarColliderValue IfCarCollider;
    YxCSVTutorilaInfo TutorialTable;
    YxCSVQuality IfQualityTable;
    HbCSVConstValueInfo IfConstValueInfo;
    HbCSVWheelRadiusInfo IfWheelRadiusInfo;
    HbInGameDBDriftRes IfInGameDBDriftRes;
    HbInGameDBGear IfInGameGear;
    HbInGameDBDriftGaugeMaxSpeed IfInGameDBDriftGaugeMaxSpeed;

private:
    bool m_IsFinishLoad = false;
};
}    // namespace game
