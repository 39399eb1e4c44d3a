// Chips that players fit into karts, their effects, and the cost of upgrading them.
#pragma once

#include "game/data/reading/YxCSVLoadBase.h"

namespace game
{
// A chip. Its main effects are in three parallel lists: effect, value type and value. The
// sub-effects work the same way.
struct tagEquipMent
{
    enum class eEquipType : int32_t
    {
        ALL,
        CAR_EQUIP_EFFECT,
        NITRO_EQUIP_EFFECT,
        BOOSTER_EQUIP_EFFECT,
        ETC_EQUIP_EFFECT
    };

    int32_t i_Code = 0;
    std::string s_Name;
    std::string s_Icon;
    int32_t i_Grade = 0;
    eEquipType e_EquipType = eEquipType::ALL;
    CellList<int32_t, ':'> iVal_Main_Effect;    // eEquipEffect values
    CellList<int32_t, ':'> iVal_Main_EquipVarType;
    CellList<float, ':'> fVal_Main_EffectVal;
    CellList<int32_t, ':'> iVal_Sub_Effect;
    CellList<int32_t, ':'> iVal_Sub_EquipVarType;
    CellList<float, ':'> fVal_Sub_EffectVal;
    std::string s_Sub_Effect_Time;
    std::string s_Sub_Effect_Condition;
    std::string s_Sub_Effect_Condition_State;
    std::string s_Sub_Effect_TimeLoop;
    std::string s_Sub_Effect_Rate;
    std::string s_Comment;    // lines separated by ':', those for the main effects first

    static std::span<const TableColumn> Columns();
};

class YxCSVEquipMent : public YxCSVLoadBase<tagEquipMent, &tagEquipMent::i_Code>
{
public:
    YxCSVEquipMent() : YxCSVLoadBase("cs_EquipMent") {}

    const tagEquipMent* GetValue(int32_t code) const;    // logs and returns null if unknown
};

// A chip's effect. It can refer to a value of a skill, but the game doesn't use that reference.
struct tagEquipEffectList
{
    enum class eSkillState : int32_t
    {
        COOLTIME,
        VAULE_0,
        VAULE_1,
        TIME,
        RATE,
        RANGE
    };

    int32_t i_Code = 0;    // an eEquipEffect value
    std::string s_EffectName;
    CellList<int32_t, '_'> IValue;    // skill code and eSkillState; a single 0 if there is no skill
    std::string s_Comment;

    int32_t i_SkillCode() const { return HasSkill() ? IValue[0] : 0; }
    eSkillState i_SkillState() const { return eSkillState(HasSkill() ? IValue[1] : 0); }
    // Returns an element of IValue. If `index` is out of range, logs that and returns 0.
    int32_t GetValue(size_t index) const;

    static std::span<const TableColumn> Columns();

private:
    bool HasSkill() const { return IValue.size() >= 2; }
};

class YxCSVEquipEffectList : public YxCSVLoadBase<tagEquipEffectList, &tagEquipEffectList::i_Code>
{
public:
    YxCSVEquipEffectList() : YxCSVLoadBase("cs_EquipEffectList") {}

    const tagEquipEffectList* GetValue(int32_t code) const;    // logs and returns null if unknown
};

// The name of a chip grade, and the cost of the next upgrade.
struct tagEquipSettingList
{
    int32_t i_Grade = 0;
    std::string s_Name;
    int32_t i_IsUse = 0;
    int32_t i_UpgradeItemCount = 0;
    int32_t i_UpdradeCostType = 0;
    int32_t i_UpgradeCostValue = 0;
    float f_UpgradeRate = 0;

    static std::span<const TableColumn> Columns();
};

class YxCSVEquipSetting : public YxCSVLoadBase<tagEquipSettingList, &tagEquipSettingList::i_Grade>
{
public:
    YxCSVEquipSetting() : YxCSVLoadBase("cs_Equip_setting") {}

    const tagEquipSettingList* GetValue(int32_t grade) const;    // logs and returns null if unknown
};
}    // namespace game
