// An item or a skill: who can use it and when, and what it does to whom. One row of "cs_Skill".
#pragma once

#include "game/data/reading/TableColumns.h"

#include <array>

namespace game
{
// The races in which a skill or an item is available.
enum class eGAME_MODE : int32_t
{
    ALL,
    ITEM,
    SPEED,
    END
};

struct TagSkill;

// The columns of TagSkill. They are a separate struct so that TagSkill's copy constructor can copy
// them all, and then point the copied effect to the new row.
struct TagSkillColumns
{
    enum class eGAME : int32_t
    {
        ALL,
        PERSON,
        TEAM,
        END
    };
    enum class eOPERATION : int32_t
    {
        ACTIVE,
        PASSIVE,
        ACTING,
        END
    };
    enum class eExeSkill_Condition : int32_t
    {
        none,
        During_normal_driving,
        at_the_time_of_lift,
        When_using_momentary_booster,
        When_using_nitro_booster,
        When_hit,
        At_the_time_of_attack,
        Every_1_wheel,
        Every_2_wheels,
        After_2_wheels,
        Start_booster,
        Additional_maximum_speed,
        Additional_accelation
    };
    enum class eTargeting : int32_t
    {
        Myself,
        All_players_above_you,
        Just_above_you_on_your_own,
        Targeted_players,
        First_place,
        Based_on_his_own_rear,
        Based_on_your_own_front,
        All_players_except_yourself,
        All_of_the_same_team,
        All_opponents,
        Players_who_follow_behind_on_their_own_random,
        The_fastest_player_on_the_opponents_team,
        Items_thrown_back,
        Any_target,
        Opponent_team_1st_place,
        Area_In_All_Players
    };
    enum class eEffects : int32_t
    {
        none,
        shield,
        Invincibility,
        taunt,
        reflect,
        Increase_current_speed,
        Current_driving_speed_Percent,
        Reduced_current_speed,
        Reduced_current_speed2,
        Remover,
        Pig_Shield,
        GoldTeeth_UFOGold_Passive,
        Son_Cloud,
        Son_FuriousSpeed_Passive,
        Shadow_Shield,
        SpikeMissile,
        LubuRush
    };

    struct EffectInfo
    {
        const TagSkill* tagSkill = nullptr;    // the row that contains this effect
        eEffects EffectType = eEffects::none;
        std::string Effect_Model;    // the item's template in YxItemPool; "0" if none
        CellList<float, '_'> IValue;
        float Effect_Time = 0;      // seconds
        int32_t Effect_Rate = 0;    // percent
        eTargeting Result_Target = eTargeting::Myself;
        float Result_Condition = 0;
        float Result_Area_Range = 0;    // metres
        bool Result_Stack = false;

        // Returns an element of IValue. If `index` is out of range, logs that and returns 0.
        float GetValue(int index) const;
        bool CheckValue() const { return !IValue.empty(); }
    };

    int32_t Code = 0;
    std::string Name;
    std::string Icon;
    eGAME_MODE GameMode = eGAME_MODE::ALL;
    eGAME GameType = eGAME::ALL;
    bool IsAttack = false;
    bool IsImmediately = false;    // the item is used as soon as a kart gets it
    eOPERATION Skill_Type = eOPERATION::ACTIVE;
    bool Target_On = false;    // the item is aimed with the crosshairs
    eExeSkill_Condition ExeSkill_Condition = eExeSkill_Condition::none;
    int32_t ExeSkill_Rate = 0;    // percent
    std::string s_Comment;
    std::array<EffectInfo, 1> EffectInfos;
};

struct TagSkill : TagSkillColumns
{
    TagSkill() { EffectInfos[0].tagSkill = this; }
    TagSkill(const TagSkill& other) : TagSkillColumns(other) { EffectInfos[0].tagSkill = this; }
    TagSkill& operator=(const TagSkill& other)
    {
        TagSkillColumns::operator=(other);
        EffectInfos[0].tagSkill = this;
        return *this;
    }

    static std::span<const TableColumn> Columns();
};
}    // namespace game
