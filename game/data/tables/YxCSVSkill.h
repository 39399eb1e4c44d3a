// All items and skills, by code.
#pragma once

#include "game/data/reading/YxCSVLoadBase.h"
#include "game/data/tables/TagSkill.h"

#include <optional>

namespace game
{
class YxCSVSkill : public YxCSVLoadBase<TagSkill, &TagSkill::Code>
{
public:
    YxCSVSkill() : YxCSVLoadBase("cs_Skill") {}

    const TagSkill* GetSkillTag(int32_t code) const { return m_data.Find(code); }
    bool IsContainSkillID(int32_t code) const { return m_data.Contains(code); }

    // Returns null for an unknown code, otherwise 0, because the table has no column for the value.
    std::optional<float> TryGetSkillValue(int32_t code) const;

    std::vector<const TagSkill*> GetActiveSkillList() const;    // in file order

    // Unknown codes are logged.
    eGAME_MODE GetGameMode(int32_t code) const;                // ITEM if unknown
    bool IsActiveSkill(int32_t code) const;                    // false if unknown
    std::string GetAffectItemNameForID(int32_t code) const;    // empty if unknown
};
}    // namespace game
