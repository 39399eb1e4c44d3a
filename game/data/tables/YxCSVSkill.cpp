#include "game/data/tables/YxCSVSkill.h"

#include "game/core/logs/YxLog.h"

namespace game
{
void YxCSVSkill::ReadRows(const HbCSVParser& table)
{
    YxCSVLoadBase::ReadRows(table);
    for (TagSkill& skill : m_data)    // from now on they stay where they are
        skill.EffectInfos[0].tagSkill = &skill;
}

eGAME_MODE YxCSVSkill::GetGameMode(int32_t code) const
{
    if (const TagSkill* const skill = GetSkillTag(code))
        return skill->GameMode;
    YxLog::Err("Not found Contain Key : ", code);
    return eGAME_MODE::ITEM;
}

bool YxCSVSkill::IsActiveSkill(int32_t code) const
{
    if (const TagSkill* const skill = GetSkillTag(code))
        return skill->Skill_Type == TagSkill::eOPERATION::ACTIVE;
    YxLog::War("Not found Contain Key : ", code);
    return false;
}
}    // namespace game
