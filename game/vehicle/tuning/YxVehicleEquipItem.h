// What the chips in a car's sockets add to its values, totalled by effect. Set up before the car
// starts.
#pragma once

#include "engine/base/Thing.h"
#include "game/vehicle/Boost.h"

#include <array>
#include <span>
#include <vector>

namespace game
{
class YxVehicleBase;

// NITRO stands for gauge boosters, BOOSTER for drift boosters.
DESCRIBED_ENUM(eEquipEffect, NONE, MAXSPEED, ACCSPEED, POWER, DRIFT, ALL_NITRO_MAXSPEED,
               ALL_NITRO_ACCSPEED, ALL_NITRO_TIME, LV1_NITRO_MAXSPEED, LV1_NITRO_ACCSPEED,
               LV1_NITRO_TIME, LV2_NITRO_MAXSPEED, LV2_NITRO_ACCSPEED, LV2_NITRO_TIME,
               LV3_NITRO_MAXSPEED, LV3_NITRO_ACCSPEED, LV3_NITRO_TIME, NITRO_ACQUIRE,
               ALL_BOOSTER_MAXSPEED, ALL_BOOSTER_ACCSPEED, ALL_BOOSTER_TIME, LV1_BOOSTER_MAXSPEED,
               LV1_BOOSTER_ACCSPEED, LV1_BOOSTER_TIME, LV2_BOOSTER_MAXSPEED, LV2_BOOSTER_ACCSPEED,
               LV2_BOOSTER_TIME, LV3_BOOSTER_MAXSPEED, LV3_BOOSTER_ACCSPEED, LV3_BOOSTER_TIME,
               FLY_BOOSTER_MAXSPEED, FLY_BOOSTER_ACCSPEED, FLY_BOOSTER_TIME,
               FLYTOROAD_BOOSTER_MAXSPEED, FLYTOROAD_BOOSTER_ACCSPEED, FLYTOROAD_BOOSTER_TIME, END)
DESCRIBED_ENUM(eEquipVarType, NONE, ABSOLUTE, PERCENT, END)

class YxVehicleEquipItem
{
public:
    // The car with these chips. Effects in percent are relative to its stats.
    engine::Handle<YxVehicleBase> m_TargetVehicle;

    // Collects the effects of these rows of cs_EquipMent, if they apply to the race's mode. -1 is
    // an empty socket.
    void Initialize(std::span<const int32_t> chips);
    void SettingMainEquipItem();    // adds the collected effects to the totals
    static float CalculationTypeVar(eEquipVarType type, float chipValue, float carValue);

    void AddMainEquipEffectVal(eEquipEffect effect, float amount)
    {
        m_DicMainEquipEffect.at(size_t(effect)) += amount;
    }
    float GetMainEquipEffectVal(eEquipEffect effect) const;
    // Returns the skill value that the effect refers to, or 0 if there is none.
    float GetSkillVar(eEquipEffect effect) const;

    // A booster's effects are consecutive: ..._MAXSPEED, ..._ACCSPEED and ..._TIME.
    Booster GetBoosterEffects(eEquipEffect maxSpeedEffect) const
    {
        const auto first = size_t(maxSpeedEffect);
        return {m_DicMainEquipEffect.at(first), m_DicMainEquipEffect.at(first + 1),
                m_DicMainEquipEffect.at(first + 2)};
    }

private:
    struct MainEffect
    {
        eEquipEffect EquipEffect;
        eEquipVarType VarType;
        float fValue;
    };

    std::vector<MainEffect> m_ListMainEffect;
    std::array<float, size_t(eEquipEffect::END)> m_DicMainEquipEffect{};
};
}    // namespace game
