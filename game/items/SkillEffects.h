// What each type of effect does to a car.
#pragma once

#include "engine/base/Hold.h"
#include "engine/reflect/Enum.h"
#include "game/data/tables/TagSkill.h"

namespace game
{
class YxVehicleBase;

DESCRIBE_ENUM(TagSkill::eEffects, none, shield, Invincibility, taunt, reflect,
              Increase_current_speed, Current_driving_speed_Percent, Reduced_current_speed,
              Reduced_current_speed2, Remover, Pig_Shield, GoldTeeth_UFOGold_Passive, Son_Cloud,
              Son_FuriousSpeed_Passive, Shadow_Shield, SpikeMissile, LubuRush)

// Starts an effect. The flags that it sets on the car stay on as long as the returned holds are
// kept; speed changes end automatically.
using Holds = std::vector<engine::Hold>;
[[nodiscard]] Holds StartEffect(const TagSkill::EffectInfo& effect, YxVehicleBase& car);

bool IsDefence(TagSkill::eEffects type);
bool IsSpeedUp(TagSkill::eEffects type);

}    // namespace game
