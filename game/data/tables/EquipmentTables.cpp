/*
 * Binds the columns of the chip tables and adds lookups that log a miss. The returned pointers
 * refer to rows inside the table, so they hold only until it is registered again.
 */
#include "game/data/tables/EquipmentTables.h"

#include "engine/base/Format.h"
#include "engine/base/Log.h"

namespace game
{
// Cells go to fields by position and the titles serve only for messages, so the order here must be
// that of the file. A list cell such as "3:5" gives two elements.
TABLE_COLUMNS(tagEquipMent, i_Code, s_Name, s_Icon, i_Grade, e_EquipType, iVal_Main_Effect,
              iVal_Main_EquipVarType, fVal_Main_EffectVal, iVal_Sub_Effect, iVal_Sub_EquipVarType,
              fVal_Sub_EffectVal, s_Sub_Effect_Time, s_Sub_Effect_Condition,
              s_Sub_Effect_Condition_State, s_Sub_Effect_TimeLoop, s_Sub_Effect_Rate, s_Comment)
TABLE_COLUMNS(tagEquipEffectList, i_Code, s_EffectName, IValue, s_Comment)
TABLE_COLUMNS(tagEquipSettingList, i_Grade, s_Name, i_IsUse, i_UpgradeItemCount, i_UpdradeCostType,
              i_UpgradeCostValue, f_UpgradeRate)

const tagEquipMent* YxCSVEquipMent::GetValue(int32_t code) const
{
    const tagEquipMent* const chip = m_data.Find(code);
    if (!chip)
        engine::LogError("YxCSVEquipMent 값 못찾음!");
    return chip;
}

int32_t tagEquipEffectList::GetValue(size_t index) const
{
    // For the cell "12_3", index 0 gives 12, 1 gives 3, and 2 is logged. A negative argument
    // becomes a huge size_t and is caught here too.
    if (index < IValue.size())
        return IValue[index];
    engine::LogError(engine::Format("스킬 값 오류 : {0}", index));
    return 0;
}

const tagEquipEffectList* YxCSVEquipEffectList::GetValue(int32_t code) const
{
    const tagEquipEffectList* const effect = m_data.Find(code);
    if (!effect)
        engine::LogError("YxCSVEquipEffectList 값 못찾음!");
    return effect;
}

const tagEquipSettingList* YxCSVEquipSetting::GetValue(int32_t grade) const
{
    const tagEquipSettingList* const setting = m_data.Find(grade);
    if (!setting)
        engine::LogError("YxCSVEquipSetting: unknown chip grade");
    return setting;
}
}    // namespace game
