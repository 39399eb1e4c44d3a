// All items and skills by their code.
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

    // How much a skill of a kart's part gives: 0, since the table has no column for it. None for an
    // unknown code.
    std::optional<float> TryGetSkillValue(int32_t code) const;

    std::vector<const TagSkill*> GetActiveSkillList() const;    // in the order of the file

    // Each writes a line for a code that isn't there.
    eGAME_MODE GetGameMode(int32_t code) const;                // then ITEM
    bool IsActiveSkill(int32_t code) const;                    // then false
    std::string GetAffectItemNameForID(int32_t code) const;    // then empty
};
}    // namespace game
