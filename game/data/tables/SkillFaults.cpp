/*
 * Checks the numbers of a skill row before a race uses them. FaultOf tests one rule after another
 * and reports just the first that fails.
 */
#include "game/data/tables/SkillFaults.h"

#include "engine/base/Format.h"

namespace game
{
namespace
{
size_t MinValueCount(const TagSkill& row)
{
    using enum TagSkill::eEffects;
    const TagSkill::eEffects type = row.EffectInfos[0].EffectType;
    const bool isPassive = row.Skill_Type != TagSkill::eOPERATION::ACTIVE;
    // Increase_current_speed needs two values even in an ACTIVE row. The maximum speed condition
    // counts only in other rows, and ACTING is treated as passive here.
    if (type == Increase_current_speed ||
        (isPassive &&
         row.ExeSkill_Condition == TagSkill::eExeSkill_Condition::Additional_maximum_speed))
        return 2;
    if (HasItemTemplate(row) && (type == Reduced_current_speed || type == SpikeMissile))
        return 2;
    return isPassive && (type == Pig_Shield || type == Son_FuriousSpeed_Passive) ? 1 : 0;
}

template <class Enum> bool IsInRange(Enum value, Enum last)
{
    // An enum can hold a number that has no enumerator. Enum() is 0, so for effects 0 to 16 pass,
    // and -1 and 17 fail.
    return value >= Enum() && value <= last;
}
}    // namespace

bool HasItemTemplate(const TagSkill& row)
{
    const std::string& model = row.EffectInfos[0].Effect_Model;
    return !model.empty() && model != "0";
}

std::string FaultOf(const TagSkill& row)
{
    const TagSkill::EffectInfo& effect = row.EffectInfos[0];
    // LubuRush must be the last enumerator, or effects added after it are rejected.
    if (!IsInRange(effect.EffectType, TagSkill::eEffects::LubuRush))
        return engine::Format("there is no effect type {0}", int(effect.EffectType));
    if (!IsInRange(effect.Result_Target, TagSkill::eTargeting::Area_In_All_Players))
        return engine::Format("there is no targeting rule {0}", int(effect.Result_Target));
    if (effect.Effect_Time < 0)
        return "its time is negative";
    if (effect.IValue.size() < MinValueCount(row))
        return engine::Format("its effect needs {0} values", int(MinValueCount(row)));
    return {};
}
}    // namespace game
