// The drivers and their skills.
#pragma once

#include "game/data/reading/YxCSVLoadBase.h"

#include <array>

namespace game
{
struct tagCharacter
{
    struct SkillInfo
    {
        int32_t i_SkillOpenLevel = 0;
        int32_t i_SkillID = 0;
        int32_t i_SkillCoolTime = 0;    // seconds
    };
    // The column list names each skill element separately, so it must change together with this
    // count.
    static constexpr int c_Skillcount = 4;

    // The key by which the table finds a driver.
    int32_t i_Code = 0;
    std::string s_Model;
    std::string s_Name;
    std::string s_Icon;
    int32_t i_IsUse = 0;
    int32_t i_Type = 0;
    int32_t i_Voicetype = 0;
    std::string s_Comment;
    // Elements start as zeros through the initializers in SkillInfo.
    std::array<SkillInfo, c_Skillcount> m_SkillInfo;

    // A new field is filled from the table only once it is added to this list.
    static std::span<const TableColumn> Columns();
};

class YxCSVCharacter : public YxCSVLoadBase<tagCharacter, &tagCharacter::i_Code>
{
public:
    YxCSVCharacter() : YxCSVLoadBase("cs_Character") {}

    const tagCharacter* GetValue(int32_t code) const;    // logs and returns null if unknown
};
}    // namespace game
