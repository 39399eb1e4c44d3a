// All items and skills by their code.
#pragma once

#include "game/data/reading/YxCSVLoadBase.h"
#include "game/data/tables/TagSkill.h"

namespace game
{
class YxCSVSkill : public YxCSVLoadBase<TagSkill, &TagSkill::Code>
{
public:
    YxCSVSkill() : YxCSVLoadBase("cs_Skill") {}

    const TagSkill* GetSkillTag(int32_t code) const { return m_data.Find(code); }
    bool IsContainSkillID(int32_t code) const { return m_data.Contains(code); }

    // Each writes a line for a code that isn't there.
    eGAME_MODE GetGameMode(int32_t code) const;    // then ITEM
    bool IsActiveSkill(int32_t code) const;        // then false

protected:
    void ReadRows(const HbCSVParser& table) override;
};
}    // namespace game
