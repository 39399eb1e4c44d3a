/*
 * Turns the chips in a car's sockets into one total per effect. Initialize looks up each chip,
 * drops those that don't work in the current race and lists their main and sub effects as raw
 * table values. SettingMainEquipItem then converts the list to amounts in the car's own units and
 * adds them to m_DicMainEquipEffect, which the getters read. The race must therefore be known
 * before Initialize, and the car's parts before SettingMainEquipItem. GetSkillVar uses neither the
 * list nor the totals, but looks up skill data directly.
 */
#include "game/vehicle/tuning/YxVehicleEquipItem.h"

#include "game/context/YxGM.h"
#include "game/context/YxGameGlobals.h"
#include "game/core/logs/YxLog.h"
#include "game/data/YxCSVDataPool.h"
#include "game/vehicle/YxVehicleBase.h"

namespace game
{
namespace
{
// Effects are cast from table integers, so they can hold numbers outside the enum. END is also the
// size of m_DicMainEquipEffect, so an effect that passes this test is a valid index into it.
bool IsValidEffect(eEquipEffect effect)
{
    return effect > eEquipEffect::NONE && effect < eEquipEffect::END;
}

// True if chips of this group work in the current race. Chips for gauge boosters only work in speed
// races, because other races have no drift gauge.
bool IsGameModeEffectPossible(tagEquipMent::eEquipType group)
{
    using enum tagEquipMent::eEquipType;
    const YxGM* const race = YxGameGlobals::m_ScriptGM.Get();
    switch (group)
    {
    // The only group that works without a race. For the others, a null race means false, as does a
    // group without a case here.
    case ALL:
        return true;
    case CAR_EQUIP_EFFECT:
    case BOOSTER_EQUIP_EFFECT:
    case ETC_EQUIP_EFFECT:
        return race && (race->IsSpeedMode() || race->NeedRaceItemSystem());
    case NITRO_EQUIP_EFFECT:
        return race && race->IsSpeedMode();
    }
    return false;
}

// Splits an effect on all levels of a booster into the effects on levels 1 to 3.
std::vector<eEquipEffect> EffectsByLevel(eEquipEffect effect)
{
    using enum eEquipEffect;
    // Both ranges depend on the order in eEquipEffect: each ALL_ group is maxspeed, accspeed,
    // time, followed directly by the same three effects for levels 1, 2 and 3.
    const bool isOnAllLevels = (effect >= ALL_NITRO_MAXSPEED && effect <= ALL_NITRO_TIME) ||
                               (effect >= ALL_BOOSTER_MAXSPEED && effect <= ALL_BOOSTER_TIME);
    if (!isOnAllLevels)
        return {effect};
    // Each level lies 3 further on. From ALL_NITRO_ACCSPEED, +3 gives LV1_NITRO_ACCSPEED, +6 the
    // one for level 2 and +9 the one for level 3.
    const auto effectOfLevel = [effect](int level)
    { return eEquipEffect(int(effect) + 3 * level); };
    return {effectOfLevel(1), effectOfLevel(2), effectOfLevel(3)};
}

// Returns the car's stat that the effect changes. Effects in percent are relative to it.
float BaseValueOf(eEquipEffect effect, const tagCarPartsInfo& body)
{
    using enum eEquipEffect;
    // clang-format off
    switch (effect)
    {
    case MAXSPEED:                   return float(body.i_max_speed);
    case ACCSPEED:                   return float(body.i_max_accel);
    case POWER:                      return float(body.i_max_power);
    case DRIFT:                      return float(body.i_handling);
    // The names cross over here: NITRO effects read the f_drft_booster fields, while the BOOSTER
    // effects below read the f_drft_dash fields.
    case LV1_NITRO_MAXSPEED:         return body.f_drft_booster_1tear_speed;
    case LV1_NITRO_ACCSPEED:         return body.f_drft_booster_1tear_accel;
    case LV1_NITRO_TIME:             return body.f_drft_booster_1tear_time;
    case LV2_NITRO_MAXSPEED:         return body.f_drft_booster_2tear_speed;
    case LV2_NITRO_ACCSPEED:         return body.f_drft_booster_2tear_accel;
    case LV2_NITRO_TIME:             return body.f_drft_booster_2tear_time;
    case LV3_NITRO_MAXSPEED:         return body.f_drft_booster_3tear_speed;
    case LV3_NITRO_ACCSPEED:         return body.f_drft_booster_3tear_accel;
    case LV3_NITRO_TIME:             return body.f_drft_booster_3tear_time;
    case NITRO_ACQUIRE:              return body.f_nitro_acquire;
    case LV1_BOOSTER_MAXSPEED:       return body.f_drft_dash_1tear_speed;
    case LV1_BOOSTER_ACCSPEED:       return body.f_drft_dash_1tear_accel;
    case LV1_BOOSTER_TIME:           return body.f_drft_dash_1tear_time;
    case LV2_BOOSTER_MAXSPEED:       return body.f_drft_dash_2tear_speed;
    case LV2_BOOSTER_ACCSPEED:       return body.f_drft_dash_2tear_accel;
    case LV2_BOOSTER_TIME:           return body.f_drft_dash_2tear_time;
    case LV3_BOOSTER_MAXSPEED:       return body.f_drft_dash_3tear_speed;
    case LV3_BOOSTER_ACCSPEED:       return body.f_drft_dash_3tear_accel;
    case LV3_BOOSTER_TIME:           return body.f_drft_dash_3tear_time;
    case FLY_BOOSTER_MAXSPEED:       return body.f_Fly_Booster_speed;
    case FLY_BOOSTER_ACCSPEED:       return body.f_Fly_Booster_accel;
    case FLY_BOOSTER_TIME:           return body.f_Fly_Booster_time;
    case FLYTOROAD_BOOSTER_MAXSPEED: return body.f_FlyToRoad_Booster_speed;
    case FLYTOROAD_BOOSTER_ACCSPEED: return body.f_FlyToRoad_Booster_accel;
    case FLYTOROAD_BOOSTER_TIME:     return body.f_FlyToRoad_Booster_time;
    // With a base of 0, a percentage adds nothing, but an absolute value still counts. The ALL_
    // effects have no case because EffectsByLevel has already split them.
    default:                         return 0;
    }
    // clang-format on
}
}    // namespace

// Appends to m_ListMainEffect without clearing it, so a second call would count the chips again. A
// code that occurs twice in `chips` likewise adds its effects twice.
void YxVehicleEquipItem::Initialize(std::span<const int32_t> chips)
{
    for (const int32_t code : chips)
    {
        const tagEquipMent* const chip =
            code == -1 ? nullptr : YxCSVDataPool::Init().IfEquipMent.GetValue(code);
        if (!chip || !IsGameModeEffectPossible(chip->e_EquipType))
            continue;
        // An effect is spread over three parallel lists: the entries with the same index are its
        // effect, kind and value.
        const auto collect = [&](const auto& effects, const auto& types, const auto& values)
        {
            // The shortest list sets the limit, so no index runs past an end. With 3 effects, 3
            // kinds and 2 values, the first 2 effects are kept and the third causes the warning.
            const size_t count = std::min({effects.size(), types.size(), values.size()});
            if (count < effects.size())
                engine::WarnOnce("cs_EquipMent, row " + std::to_string(code) +
                                 ": an effect has no kind or no value and is ignored");
            for (size_t i = 0; i < count; ++i)
                m_ListMainEffect.push_back(
                    {eEquipEffect(effects[i]), eEquipVarType(types[i]), values[i]});
        };
        collect(chip->iVal_Main_Effect, chip->iVal_Main_EquipVarType, chip->fVal_Main_EffectVal);
        collect(chip->iVal_Sub_Effect, chip->iVal_Sub_EquipVarType, chip->fVal_Sub_EffectVal);
    }
}

// Needs m_TargetVehicle and its m_CarPartsInfo. An effect on all levels is worked out per level:
// 10 percent on level speeds of 100, 120 and 140 adds 10, 12 and 14, and nothing goes to the ALL_
// total itself. Percentages use the car's own stat, not the running total, so two chips of 10
// percent on a stat of 200 add 40, not 42.
void YxVehicleEquipItem::SettingMainEquipItem()
{
    const tagCarPartsInfo& body = *m_TargetVehicle->m_CarPartsInfo;
    for (const MainEffect& effect : m_ListMainEffect)
        if (IsValidEffect(effect.EquipEffect))
            for (const eEquipEffect total : EffectsByLevel(effect.EquipEffect))
                AddMainEquipEffectVal(total, CalculationTypeVar(effect.VarType, effect.fValue,
                                                                BaseValueOf(total, body)));
}

// For example, a chip value of 5 on a car value of 240 gives 12 as PERCENT and 5 as ABSOLUTE. Any
// other kind gives 0.
float YxVehicleEquipItem::CalculationTypeVar(eEquipVarType type, float chipValue, float carValue)
{
    if (type == eEquipVarType::PERCENT)
        return chipValue * 0.01f * carValue;
    return type == eEquipVarType::ABSOLUTE ? chipValue : 0;
}

float YxVehicleEquipItem::GetMainEquipEffectVal(eEquipEffect effect) const
{
    if (IsValidEffect(effect))
        return m_DicMainEquipEffect[size_t(effect)];
    YxLog::Err(effect, " 값을 못찾음");
    return 0;
}

// The effect's number is the key of its row in the effect list. That row names a skill and,
// through i_SkillState, which of the skill's numbers to return.
float YxVehicleEquipItem::GetSkillVar(eEquipEffect effect) const
{
    using enum tagEquipEffectList::eSkillState;
    const YxCSVDataPool& tables = YxCSVDataPool::Init();
    const tagEquipEffectList* const row = tables.IfEquipEffectList.GetValue(int32_t(effect));
    if (!row || row->i_SkillCode() == 0)
        return 0;
    // The cooldown comes from the driver's own skill entries, not from the skill table, so it is 0
    // without a driver or if the driver lacks this skill.
    if (row->i_SkillState() == COOLTIME)
    {
        if (const tagCharacter* const driver = m_TargetVehicle->m_CharacterInfo)
            for (const tagCharacter::SkillInfo& skill : driver->m_SkillInfo)
                if (skill.i_SkillID == row->i_SkillCode())
                    return float(skill.i_SkillCoolTime);
        return 0;
    }

    const TagSkill* const skill = tables.IfSkill.GetSkillTag(row->i_SkillCode());
    if (!skill)
        return 0;
    // Only the skill's first effect is consulted, even if it has more.
    const TagSkill::EffectInfo& first = skill->EffectInfos.front();
    switch (row->i_SkillState())
    {
    case VAULE_0:
        return first.GetValue(0);
    case VAULE_1:
        return first.GetValue(1);
    case TIME:
        return first.Effect_Time;
    case RATE:
        return float(first.Effect_Rate);
    case RANGE:
        return first.Result_Area_Range;
    default:
        return 0;
    }
}
}    // namespace game
