/*
 * Answers questions about skills by code, with a fallback for unknown codes, and lists the active
 * ones.
 */
#include "game/data/tables/YxCSVSkill.h"

#include "game/core/logs/YxLog.h"

namespace game
{
std::optional<float> YxCSVSkill::TryGetSkillValue(int32_t code) const
{
    // The 0 is wrapped because a plain float and nullopt have no common type.
    return IsContainSkillID(code) ? std::optional(0.0f) : std::nullopt;
}

std::vector<const TagSkill*> YxCSVSkill::GetActiveSkillList() const
{
    std::vector<const TagSkill*> skills;
    // ACTING skills are left out as well as PASSIVE ones. The pointers lead into m_data, so they
    // depend on its rows staying in place.
    for (const TagSkill& skill : m_data)
        if (skill.Skill_Type == TagSkill::eOPERATION::ACTIVE)
            skills.push_back(&skill);
    return skills;
}

eGAME_MODE YxCSVSkill::GetGameMode(int32_t code) const
{
    if (const TagSkill* const skill = GetSkillTag(code))
        return skill->GameMode;
    YxLog::Err("Not found Contain Key : ", code);
    // Callers can't tell this from a real ITEM skill; IsContainSkillID can.
    return eGAME_MODE::ITEM;
}

bool YxCSVSkill::IsActiveSkill(int32_t code) const
{
    if (const TagSkill* const skill = GetSkillTag(code))
        return skill->Skill_Type == TagSkill::eOPERATION::ACTIVE;
    YxLog::War("Not found Contain Key : ", code);
    return false;
}

std::string YxCSVSkill::GetAffectItemNameForID(int32_t code) const
{
    if (const TagSkill* const skill = GetSkillTag(code))
        return skill->Name;
    YxLog::War("Not found Contain Key : ", code);
    return {};
}
}    // namespace game
