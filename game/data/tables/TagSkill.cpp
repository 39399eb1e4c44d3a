/*
 * Lists the columns of a skill row, reads its condition and gives checked access to the effect's
 * values.
 */
#include "game/data/tables/TagSkill.h"

#include "engine/base/Format.h"
#include "game/core/logs/YxLog.h"

namespace game
{
// The condition may be written with decimals, which are ignored.
static bool ReadCell(std::string_view cell, TagSkill::eExeSkill_Condition& condition)
{
    float number = 0;
    // The float argument selects another overload, so this doesn't call itself. A cell of "3.0"
    // gives When_using_momentary_booster.
    const bool fits = ReadCell(cell, number);
    // This is set even if reading failed, and may match no enumerator.
    condition = static_cast<TagSkill::eExeSkill_Condition>(engine::ToInt(number));
    return fits;
}

TABLE_COLUMNS(TagSkill, Code, Name, Icon, GameMode, GameType, IsAttack, IsImmediately, Skill_Type,
              Target_On, ExeSkill_Condition, ExeSkill_Rate, EffectInfos[0].EffectType,
              EffectInfos[0].Effect_Model, EffectInfos[0].IValue, EffectInfos[0].Effect_Time,
              EffectInfos[0].Effect_Rate, EffectInfos[0].Result_Target,
              EffectInfos[0].Result_Condition, EffectInfos[0].Result_Area_Range,
              EffectInfos[0].Result_Stack, s_Comment)

float TagSkill::EffectInfo::GetValue(int index) const
{
    // With two values, 0 and 1 are valid; -1 and 2 are logged.
    if (index >= 0 && index < static_cast<int>(IValue.size()))
        return IValue[index];
    YxLog::Err(engine::Format("스킬 값 오류 : {0}", index));
    return 0;
}
}    // namespace game
