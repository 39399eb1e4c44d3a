/*
 * Connects the columns of the table to the fields of a driver, and finds drivers by code.
 */
#include "game/data/tables/YxCSVCharacter.h"

#include "game/core/logs/YxLog.h"

namespace game
{
// The four skills lie flat in the row, three columns each, so twelve columns stand between
// i_Voicetype and s_Comment.
TABLE_COLUMNS(tagCharacter, i_Code, s_Model, s_Name, s_Icon, i_IsUse, i_Type, i_Voicetype,
              m_SkillInfo[0].i_SkillOpenLevel, m_SkillInfo[0].i_SkillID,
              m_SkillInfo[0].i_SkillCoolTime, m_SkillInfo[1].i_SkillOpenLevel,
              m_SkillInfo[1].i_SkillID, m_SkillInfo[1].i_SkillCoolTime,
              m_SkillInfo[2].i_SkillOpenLevel, m_SkillInfo[2].i_SkillID,
              m_SkillInfo[2].i_SkillCoolTime, m_SkillInfo[3].i_SkillOpenLevel,
              m_SkillInfo[3].i_SkillID, m_SkillInfo[3].i_SkillCoolTime, s_Comment)

const tagCharacter* YxCSVCharacter::GetValue(int32_t code) const
{
    const tagCharacter* const character = m_data.Find(code);
    // The log entry doesn't replace a check: callers still receive null.
    if (!character)
        YxLog::Err("YxCSVCharacter 값 못찾음!");
    return character;
}
}    // namespace game
