// Whom a skill strikes, and the record of a use that says so.
#pragma once

#include "game/items/PatternInfo.h"

namespace game
{
// Out of the cars in the order of the race. Who has finished is never chosen, but by himself. Rules
// that leave the choice to the crosshairs or to a pattern choose nobody.
CarList ChooseTargets(TagSkill::eTargeting rule, YxVehicleBase& user, const CarList& ranked);

// Draws the attack's rate for each target, and whether it reflects.
Packet_SkillUse RecordUse(TagSkill::eEffects effect, const YxVehicleBase& user,
                          const CarList& targets);
}    // namespace game
